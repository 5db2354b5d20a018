#pragma once
// Runs the battle of its scene: an attack, a practice or a challenge, a defence that the player watches, or a replay.
//
//     WaitingLanding ── Landing ──→ InBattle ── battle-end command ──→ ActiveWin or ActiveLose
//
// An attack begins with a look at the map, until the player or the automatic start calls StartBattle; the others start at
// once. From then on the landing sequences lead: one of them must call Landing. At every step of the running battle due
// orders launch, then the end rule is asked. One controller for each battle scene, where every picture may be absent; what
// is static does nothing without one.
#include "battle/flow/BattleStatus.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <map>

class BattleResult;
class SequenceData;
class Text;
class UnitData;
class UnitDataDisplay;
struct ObjectiveUpdateEvent;
struct UnitDieEvent;
namespace Quorvel
{
struct Notification;
}

class BattleSystem : public Component
{
public:
    static BattleSystem* Instance() { return _instance.Get(); }
    /// NoBattle where there is no controller.
    static BattleStatus Status() { return _instance ? _instance->_status : BattleStatus::NoBattle; }
    static void SetStatus(BattleStatus p_status);

    void Awake() override;
    void OnDestroy() override;

private:
    static inline Ref<BattleSystem> _instance;

    BattleStatus _status = BattleStatus::WaitingLanding;

    BOOST_DESCRIBE_CLASS(BattleSystem, (Component), (), (), ())
};
