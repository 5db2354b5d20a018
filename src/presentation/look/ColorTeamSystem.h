#pragma once
// Gives the effects of units the colour of their side. An effect that no unit has made is white where others show a side,
// unless its template names one (ColorTeam::m_colorOnStart). Effects are painted only while a ColorTeamSystem exists: every
// scene in which units fight has it.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "presentation/effect/InstantiateFxEvent.h"

class ColorTeamSystem : public Component,
                        public Hears<ColorTeamSystem, Quorvel::InstantiateFxEvent>
{
public:
    /// Made, and kept across scenes, when there is none.
    static ColorTeamSystem& Instance();

    void Awake() override { _instance = this; }
    void Start() override { NotificationSystem::Subscribe(this); }

    void HandleEvent(const Quorvel::InstantiateFxEvent& p_event);

private:
    static inline Ref<ColorTeamSystem> _instance;

    BOOST_DESCRIBE_CLASS(ColorTeamSystem, (Component), (), (), ())
};
