#pragma once
// The form that founds a guild.
#include "economy/Price.h"
#include "engine/object/Component.h"

class GuildConfigDisplay;
class PriceContainer;

class CreateGuildDisplay : public Component
{
public:
    Ref<GuildConfigDisplay> m_configDisplay;
    Ref<PriceContainer> m_priceContainer; ///< hidden when founding costs nothing
    Ref<SceneObject> m_buttonCreate;
    Ref<SceneObject> m_buttonCreateAvailable; ///< lies over the button that only says what is missing
    Ref<SceneObject> m_loadingContainer;

    void Start() override;

    // --- Bound to the buttons ---
    void Create();
    void CreateError();

private:
    void GuildNameEdit(bool p_validName);
    void Send(bool p_completeWithPremium);
    void ShowLoading(bool p_isLoading);

    Price _createGuildPrice;

    BOOST_DESCRIBE_CLASS(CreateGuildDisplay, (Component),
                         (m_configDisplay, m_priceContainer, m_buttonCreate, m_buttonCreateAvailable, m_loadingContainer, Create,
                          CreateError),
                         (), ())
};
