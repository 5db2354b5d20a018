#pragma once
// Every loading shows another hero. Below a window, which would cover his words, he is not seen.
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
