#pragma once
// A capture point of a battle map. A side takes it by standing near it alone. At the end the attacker needs more than half of
// the points to win.
//
// In a battle each point checks at every frame which side stands near it, and adds a command when the other side takes it: the owner
// changes when the command executes. In a replay only the recorded commands change owners.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <boost/describe/enum.hpp>
#include <glm/vec3.hpp>
#include <vector>

class ObjectiveDisplay;

enum class ObjectiveOwner
{
    PlayerPassive = 0, ///< the defender
    PlayerActive = 1
};
BOOST_DESCRIBE_ENUM(ObjectiveOwner, PlayerPassive, PlayerActive)

class Objective : public Component,
                  public Hears<Objective, BattleEndEvent>
{
public:
    static constexpr float m_radius = 2; ///< metres within which units capture the point

    int m_id = 0; ///< identifies the point in recordings; unique on its map
    ObjectiveOwner m_owner = ObjectiveOwner::PlayerPassive;
    Ref<ObjectiveDisplay> m_objectiveDisplay; ///< found after its first frame; may be absent

    /// The points of the scene, in the order in which they started.
    static inline std::vector<Ref<Objective>> m_allObjectives;
    /// The point near this position; null when there is none.
    static Objective* Near(const glm::vec3& p_position);
    static int NbObjective(ObjectiveOwner p_owner);
    /// Sets the owner; only for CommandObjective.
    static void UpdateOwner(int p_id, ObjectiveOwner p_owner);

    void Start() override;
    void Update() override;
    void OnDestroy() override;
    void HandleEvent(const BattleEndEvent& p_event);

    /// Changes the owner; after a battle only with p_force, except in a replay.
    void SetOwner(ObjectiveOwner p_owner, bool p_force);
    /// Makes the point glow if the winner owns it. Called after the battle.
    void GlowForWinner();
    void ForceFocus();

private:
    void UpdateObjectiveOwner();
    void UpdateTutorialFocus();
    Routine FindDisplay();

    BOOST_DESCRIBE_CLASS(Objective, (Component), (m_id, m_owner), (), ())
};
