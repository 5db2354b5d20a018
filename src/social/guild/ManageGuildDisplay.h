#pragma once
// The form that changes the settings of the player's guild, for its commanders.
#include "economy/Price.h"
#include "engine/object/Component.h"
#include "engine/object/Value.h"

class GuildConfigDisplay;
class PriceContainer;

class ManageGuildDisplay : public Component
{
public:
    Ref<GuildConfigDisplay> m_configDisplay;
    Ref<PriceContainer> m_priceContainer; ///< hidden when editing is free
    Ref<SceneObject> m_buttonEdit;
    Ref<SceneObject> m_buttonEditAvailable; ///< shown when CanSave
    Ref<SceneObject> m_loadingContainer;

    void Start() override;

    void CheckModification();
    /// Bound to the button.
    void Edit();

private:
    void ShowSettings();
    /// The form's values, by their names in the request.
    Value Settings() const;
    /// The values that the player has changed. Other commanders may have changed the rest.
    Value Changes() const;
    /// Whether the message or the required league was changed. In a guild without a message, a new banner or symbol is enough.
    bool CanSave() const;
    void Send(bool p_completeWithPremium);
    void ShowLoading(bool p_isLoading);

    Price _editGuildPrice;
    Value _before; ///< Settings() when the form was filled

    BOOST_DESCRIBE_CLASS(ManageGuildDisplay, (Component),
                         (m_configDisplay, m_priceContainer, m_buttonEdit, m_buttonEditAvailable, m_loadingContainer, Edit), (), ())
};
