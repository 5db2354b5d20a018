#pragma once
// Marks a turtle that brings attackers to the beach. If it has a SequencePlayer, that starts with the battle.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

class TurtleLanding : public Component,
                      public Hears<TurtleLanding, BattleStartEvent>
{
public:
    void Start() override;
    void HandleEvent(const BattleStartEvent& p_event);

private:
    BOOST_DESCRIBE_CLASS(TurtleLanding, (Component), (), (), ())
};
