#pragma once
// Moves one soldier onto a turtle and off it again, usually in these steps. Belongs to the turtle's UnitHolder, which updates it.
//
//     Coming ─→ Boarding ─→ OnBoard ─→ Landing ─→ OnLand
//
// From the jump onto the turtle to the last step of the landing the soldier's agent is off, and no other code may move the soldier.
#include "engine/object/Object.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

class SequenceData;
class Unit;
class UnitHolder;

enum class BoardingState
{
    Coming = 0,
    Boarding = 1,
    OnBoard = 2,
    Landing = 3,
    OnLand = 4
};

class BoardingPos
{
public:
    Ref<Unit> m_unit;
    BoardingState m_state = BoardingState::Coming;
    int m_seat; ///< index in the holder's table of seats

    /// p_immediately: the unit is in its seat at once.
    BoardingPos(UnitHolder& p_holder, const std::shared_ptr<Unit>& p_unit, int p_seat, bool p_immediately);
    /// Runs one fixed step.
    void Update(float p_deltaTime);
    void SetBoarding();
    /// Whether the unit still belongs to the squad that the turtle carries.
    bool BelongsHere() const;

private:
    void SetOnBoard(bool p_immediately);
    void SetLanding();
    void SetOnLand();
    void UpdateComing();
    void UpdateBoarding(float p_deltaTime);
    void UpdateLanding(float p_deltaTime);

    glm::vec3 FindLandingPosition() const;
    /// Moves the unit along the arc of the jump; true at its end.
    bool Jump(const glm::vec3& p_to, float p_deltaTime);
    void TurnTo(const glm::quat& p_rotation, float p_deltaTime);
    void Steer(bool p_enable);
    void Play(const std::shared_ptr<SequenceData>& p_sequence);

    Ref<UnitHolder> _holder;
    glm::vec3 _startPos{0};   ///< of the jump
    glm::vec3 _landingPos{0}; ///< zero until the unit jumps off
    // Seconds.
    float _jumpTimeCurrent = 0;
    float _jumpDelayCurrent = 0;
    float _postLandingDelayCurrent = 0;
    float _startLandingDelayCurrent = 0;
};
