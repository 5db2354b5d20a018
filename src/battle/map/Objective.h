#pragma once
// A capture point of a battle map. A side takes it by standing near it alone; who holds more of them at the end has won.
//
// In a battle each point looks around at every frame, and gives a command when another side has it: the owner changes when
// that executes. In a replay only the recorded commands change owners.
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
    static constexpr float m_radius = 2; ///< in which units capture

    int m_id = 0; ///< names it in recordings: another one for each point of the map
    ObjectiveOwner m_owner = ObjectiveOwner::PlayerPassive;
    Ref<ObjectiveDisplay> m_objectiveDisplay; ///< found after its first frame; may be absent

    /// Those of the scene, in the order in which they started.
    static inline std::vector<Ref<Objective>> m_allObjectives;
    /// Null when the position is near none.
    static Objective* Near(const glm::vec3& p_position);
    static int NbObjective(ObjectiveOwner p_owner);
    /// For the recorded command.
    static void UpdateOwner(int p_id, ObjectiveOwner p_owner);

    void Start() override;
    void Update() override;
    void OnDestroy() override;
    void HandleEvent(const BattleEndEvent& p_event);

    /// After the end of the battle only when it is forced.
    void SetOwner(ObjectiveOwner p_owner, bool p_force);
    /// After the end of the battle, until its result is shown.
    void GlowForWinner();
    void ForceFocus();

private:
    void UpdateObjectiveOwner();
    void UpdateTutorialFocus();
    Routine FindDisplay();

    BOOST_DESCRIBE_CLASS(Objective, (Component), (m_id, m_owner), (), ())
};
