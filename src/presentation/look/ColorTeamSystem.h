#pragma once
// Gives the effects of units the colour of their side. An effect without a unit gets its custom colour, usually white, unless its template
// names a side (ColorTeam::m_colorOnStart). Effects are painted only while a ColorTeamSystem exists: every scene in which units fight has
// one.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "presentation/effect/InstantiateFxEvent.h"

class ColorTeamSystem : public Component,
                        public Hears<ColorTeamSystem, Quorvel::InstantiateFxEvent>
{
public:
    /// Created, and kept across scenes, when there is none.
    static ColorTeamSystem& Instance();

    void Awake() override { _instance = this; }
    void Start() override { NotificationSystem::Subscribe(this); }

    void HandleEvent(const Quorvel::InstantiateFxEvent& p_event);

private:
    static inline Ref<ColorTeamSystem> _instance;

    BOOST_DESCRIBE_CLASS(ColorTeamSystem, (Component), (), (), ())
};
