#pragma once
// The form for creating a guild.
#include "economy/Price.h"
#include "engine/object/Component.h"

class GuildConfigDisplay;
class PriceContainer;

class CreateGuildDisplay : public Component
{
public:
    Ref<GuildConfigDisplay> m_configDisplay;
    Ref<PriceContainer> m_priceContainer; ///< hidden when creating a guild is free
    Ref<SceneObject> m_buttonCreate;
    Ref<SceneObject> m_buttonCreateAvailable; ///< shown for a valid name; covers the button that only shows an error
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
