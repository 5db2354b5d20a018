#pragma once
// The button of the hero shop. It calls the player while a lesson is due.
#include "army/shop/BuyHeroEvent.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/TutorialState.h"

class OpenBuyMenu : public Component,
                    public Hears<OpenBuyMenu, TutorialStateUpdateEvent, BuyHeroEvent>
{
public:
    Ref<SceneObject> m_tuto; ///< the call

    void Start() override;
    void HandleEvent(const TutorialStateUpdateEvent&) { UpdateHint(); }
    void HandleEvent(const BuyHeroEvent&) { UpdateHint(); }

    /// Bound to the button: the shop takes the place of the popup on top.
    void Open();

private:
    void UpdateHint();

    BOOST_DESCRIBE_CLASS(OpenBuyMenu, (Component), (m_tuto, Open), (), ())
};
