#pragma once
// Paints effects that have a ColorTeam: those of a unit in the colour of its side, others in their custom colour, usually white. A template
// can name a side instead (ColorTeam::m_colorOnStart). This works only in scenes with a ColorTeamSystem, such as battles.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "presentation/effect/InstantiateFxEvent.h"

class ColorTeamSystem : public Component,
                        public Hears<ColorTeamSystem, Quorvel::InstantiateFxEvent>
{
public:
    /// Creates one that is kept across scenes when there is none.
    static ColorTeamSystem& Instance();

    void Awake() override { _instance = this; }
    void Start() override { NotificationSystem::Subscribe(this); }

    void HandleEvent(const Quorvel::InstantiateFxEvent& p_event);

private:
    static inline Ref<ColorTeamSystem> _instance;

    BOOST_DESCRIBE_CLASS(ColorTeamSystem, (Component), (), (), ())
};
