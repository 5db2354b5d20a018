#pragma once
// Plays an attack automatically: looks at the map for a moment, starts the battle, and sends every idle squad to the nearest capture point
// that the attacker doesn't hold.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

class SquadGroup;

class BattleCommander : public Component,
                        public Hears<BattleCommander, BattleObservationPhaseEvent>
{
public:
    /// Creates a commander that stays for all later battles.
    static void Create();

    void Awake() override;
    void HandleEvent(const BattleObservationPhaseEvent& p_event);

    void StartBattle();
    void GiveOrders();

private:
    static void SendOn(SquadGroup& p_group);

    BOOST_DESCRIBE_CLASS(BattleCommander, (Component), (StartBattle, GiveOrders), (), ())
};
