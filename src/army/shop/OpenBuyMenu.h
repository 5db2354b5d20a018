#pragma once
// The button that opens the hero shop. It shows a hint while a lesson is due.
#include "army/shop/BuyHeroEvent.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/TutorialState.h"

class OpenBuyMenu : public Component,
                    public Hears<OpenBuyMenu, TutorialStateUpdateEvent, BuyHeroEvent>
{
public:
    Ref<SceneObject> m_tuto; ///< the hint

    void Start() override;
    void HandleEvent(const TutorialStateUpdateEvent&) { UpdateHint(); }
    void HandleEvent(const BuyHeroEvent&) { UpdateHint(); }

    /// Called by the button. The shop replaces the top popup.
    void Open();

private:
    void UpdateHint();

    BOOST_DESCRIBE_CLASS(OpenBuyMenu, (Component), (m_tuto, Open), (), ())
};
