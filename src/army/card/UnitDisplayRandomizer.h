#pragma once
// Shows a random hero on each loading screen, but hides the hero while a popup is open.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/LoadingStartEvent.h"

class UnitDataDisplay;

class UnitDisplayRandomizer : public Component,
                              public Hears<UnitDisplayRandomizer, LoadingStartEvent>
{
public:
    Ref<UnitDataDisplay> m_unitDataDisplay;

    void Awake() override { NotificationSystem::Subscribe(this); }
    void OnDisable() override;
    void Update() override;
    void HandleEvent(const LoadingStartEvent& p_event);

private:
    BOOST_DESCRIBE_CLASS(UnitDisplayRandomizer, (Component), (m_unitDataDisplay), (), ())
};
