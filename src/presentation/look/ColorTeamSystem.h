#pragma once
// Paints effects that have a ColorTeam, in scenes with a ColorTeamSystem such as battles: those of a unit in the colour of its side, others
// in their custom colour, usually white. For the latter, a template can name a side instead (ColorTeam::m_colorOnStart).
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "presentation/effect/InstantiateFxEvent.h"

class ColorTeamSystem : public Component,
                        public Hears<ColorTeamSystem, Quorvel::InstantiateFxEvent>
{
public:
    /// If there is none, creates one that is kept across scenes.
    static ColorTeamSystem& Instance();

    void Awake() override { _instance = this; }
    void Start() override { NotificationSystem::Subscribe(this); }

    void HandleEvent(const Quorvel::InstantiateFxEvent& p_event);

private:
    static inline Ref<ColorTeamSystem> _instance;

    BOOST_DESCRIBE_CLASS(ColorTeamSystem, (Component), (), (), ())
};
