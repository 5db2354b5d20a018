#pragma once
// Plays an attack where nobody else does, in tests and for people who develop the game: looks at the map for a moment, starts
// the battle, and sends every idle squad to the nearest capture point that is not held yet.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

class SquadGroup;

class BattleCommander : public Component,
                        public Hears<BattleCommander, BattleObservationPhaseEvent>
{
public:
    /// One that stays for all battles to come.
    static void Create();

    void Awake() override;
    void HandleEvent(const BattleObservationPhaseEvent& p_event);

    void StartBattle();
    void GiveOrders();

private:
    static void SendOn(SquadGroup& p_group);

    BOOST_DESCRIBE_CLASS(BattleCommander, (Component), (StartBattle, GiveOrders), (), ())
};
