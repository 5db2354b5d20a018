#pragma once
// Puts the armies into the scene of a battle, a plan or the camp.
//
// Units must get the same ids in an attack and in its replay, so they are created in the same order: the attackers first, of each army the
// last squad first, of each squad the hero first. So DeploymentSystem belongs in the map's scene, which starts before BattleSystem, and
// loads the player's army; BattleSystem then loads the opponent's. In a replay DeploymentSystem loads both.
//
// The attackers wait on their turtles off the beach, one slot for each squad, and land when the battle starts. Each scene has one
// DeploymentSystem; any of its places may be missing.
#include "army/TeamPlayer.h"
#include "army/shop/BuyHeroEvent.h"
#include "battle/deployment/Beach.h"
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <vector>

class Army;
class Squad;
class Unit;
class UnitData;
class UnitHolder;
struct SquadEditionEvent;

class DeploymentSystem : public Component,
                         public Hears<DeploymentSystem, BattleStartEvent, SquadEditionEvent, BuyHeroEvent>
{
public:
    Ref<SceneObject> m_squadPassiveLocation;           ///< the defenders' places: its children with an OpenNewSquad
    Ref<SceneObject> m_squadActiveLocation;            ///< the camp's turtles
    Ref<SceneObject> m_squadOpponentLocation;          ///< the attackers' slots, one child for each squad index
    Ref<SceneObject> m_squadOpponentPreBattleLocation; ///< where the attackers' turtles can wait farther out, one child for each slot
    Ref<SceneObject> m_unitGenerator;                  ///< in the camp: where recruits appear
    Ref<SceneObject> m_beachObstacle;                  ///< active only while a plan is edited
    std::vector<Ref<UnitHolder>> m_holderList;         ///< the turtles that carry a squad from the start

    void Awake() override;
    void Start() override;
    void Update() override;
    void HandleEvent(const BattleStartEvent& p_event);
    void HandleEvent(const SquadEditionEvent& p_event);
    void HandleEvent(const BuyHeroEvent& p_event);

    /// Whether DeploymentSystem has loaded its armies. BattleSystem may still have to load the opponent's.
    static bool Init() { return _instance && _instance->_init; }
    static std::shared_ptr<Army> ArmyActive();
    static std::shared_ptr<Army> ArmyPassive();
    static void LoadArmy(const std::shared_ptr<Army>& p_army);
    /// Creates a unit; null when the scene can't show it now. Without a squad it is an idle unit of the camp, and goes to its spot.
    static std::shared_ptr<Unit> GenerateUnit(const std::shared_ptr<UnitData>& p_unitData, TeamPlayer p_team,
                                              const std::shared_ptr<Squad>& p_squad, bool p_training, bool p_mounted);
    /// Adds up to p_quantity idle units to the camp's scene. Does nothing elsewhere.
    static void RefillRoster(const std::shared_ptr<UnitData>& p_unitData, int p_quantity);

    // --- Places ---
    /// Whether the squad has a place. p_active: for an attacker; p_opponent: in a battle, not in the camp.
    static bool HasSquadLocation(int p_index, bool p_active, bool p_opponent);
    /// The position of a defender's place; zero when there is none, and for attackers.
    static glm::vec3 Position(int p_index, TeamPlayer p_team);
    /// The landing point of the unit's turtle in a battle; zero when it is on none.
    static glm::vec3 GetDeploymentPositionForUnit(int p_unitId);

    // --- The landing ---
    static void PreLanding(LandingType p_landingType);
    /// Puts the turtles into their slots, ready to land, or into the waiting places.
    static void SwitchTurtleToBeach(bool p_enable);
    /// Moves the camera to its start, which is over the sea in attacks and replays, and sets its zoom.
    void PrepareForLanding() { _beach.AimCamera(); }

private:
    void LoadArmies();
    void EditPlan();
    /// Copies squads of the attack army into the plan, but leaves its last place free.
    void FillPlan();
    void LinkToTurtle(const std::shared_ptr<Squad>& p_squad, SceneObject* p_location);

    // --- The camp: CampDeployment.cpp ---
    /// Creates the player's idle units, and then the squads of the attack army on their turtles.
    Routine LoadActiveArmy();
    std::shared_ptr<Unit> GenerateIdleUnit(const std::shared_ptr<UnitData>& p_unitData, TeamPlayer p_team, bool p_training, bool p_mounted);
    /// Finds the place in the camp where the player could build or form a squad next. Update shows it.
    void InitCamps();

    std::vector<SceneObject*> PassiveMarks() const;
    void UpdateSquadLocation(SceneObject* p_root, TeamPlayer p_team);
    void UpdateSquadLocations();
    /// Moves turtles to the middle of the beach: in attacks and replays the first p_attackers, in the camp all unlocked ones. Hides the
    /// locked ones.
    void GatherTurtles(std::size_t p_attackers);
    void InitUnlockCage();

    static inline Ref<DeploymentSystem> _instance;

    Beach _beach;
    std::string _newCampAnimation; ///< id of the CameraFrame that Update shows next; empty when there is none
    bool _init = false;

    BOOST_DESCRIBE_CLASS(DeploymentSystem, (Component),
                         (m_squadPassiveLocation, m_squadActiveLocation, m_squadOpponentLocation, m_squadOpponentPreBattleLocation,
                          m_unitGenerator, m_beachObstacle),
                         (), ())
};
