#pragma once
// Carries a squad on a turtle's back. Belongs on the turtle's slot.
//
// In the camp new units of its squad come and jump on, and jump off when they leave the squad. A unit that is called back meanwhile still
// gets off, and then comes again. In a battle the units sit there from the beginning, and land one after the other when the battle starts.
#include "army/Squad.h"
#include "battle/deployment/BoardingPos.h"
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"

#include <vector>

class SequenceData;
class TransformDataTable;

class UnitHolder : public Component,
                   public Hears<UnitHolder, NewSquadEvent, AssignUnitEvent, BattleStartEvent>
{
public:
    Ref<SceneObject> m_rootPositions;                  ///< on the turtle's body; the seats are relative to it
    Ref<SceneObject> m_rootLanding;                    ///< on land: where units come aboard, and near which they land
    AnimationCurve m_curve;                            ///< the height of a jump by its progress, from 0 to 1
    std::shared_ptr<SequenceData> m_jumpBeginSequence; ///< played on the unit, like the next two
    std::shared_ptr<SequenceData> m_jumpEndSequence;
    std::shared_ptr<SequenceData> m_disableAnimatorSequence;
    std::shared_ptr<TransformDataTable> m_positionTable;

    void Start() override;
    void FixedUpdate() override;
    void HandleEvent(const NewSquadEvent& p_event);
    void HandleEvent(const AssignUnitEvent& p_event);
    void HandleEvent(const BattleStartEvent& p_event);

    /// Sets the index of the squad that the turtle carries.
    void Init(int p_index) { _index = p_index; }
    int Index() const { return _index; } ///< below 0: none
    /// Takes the squad and all its units aboard, unless the turtle has a squad or is meant for another one.
    void LinkSquad(const std::shared_ptr<Squad>& p_squad, bool p_immediately);
    /// Takes p_squad aboard, unless it is null or aboard already. In the camp squads move up when one is dissolved.
    void ChangeSquad(const std::shared_ptr<Squad>& p_squad);
    void AddUnit(const std::shared_ptr<Unit>& p_unit, bool p_immediately);
    bool ContainUnit(int p_unitId) const;
    /// All units get off.
    void DisableHolder() { _index = -1; }

    // --- Seats ---
    SceneObject& SeatRoot() const;
    glm::vec3 SeatPosition(int p_seat) const;
    glm::quat SeatRotation(int p_seat) const;

private:
    int SeatCount() const;
    /// The seat of a troop by its number, from 1 on.
    int GetTransformData(int p_number) const;
    int GetBoardingTransform(const Unit& p_unit) const;
    /// Whether another unit of the same kind and of this turtle's squad has the seat.
    bool IsSeatTaken(int p_seat, const Unit& p_unit) const;
    /// A unit that sits already jumps to the new seat.
    static void ChangeSeat(BoardingPos& p_place, int p_seat);
    void ReorderUnit();
    bool Serves(const Squad& p_squad) const;
    void TakeAboard(const std::shared_ptr<Squad>& p_squad, bool p_immediately);

    std::shared_ptr<Squad> _squad;
    int _index = -1;
    std::vector<BoardingPos> _unitLinked;
    int _lastMaxUnit = 0; ///< troops that the hero could lead when the last unit was added
    std::shared_ptr<UnitData> _lastUnitType;

    BOOST_DESCRIBE_CLASS(UnitHolder, (Component),
                         (m_rootPositions, m_rootLanding, m_curve, m_jumpBeginSequence, m_jumpEndSequence, m_disableAnimatorSequence,
                          m_positionTable, DisableHolder),
                         (), ())
};
