/*
 * Adds the bird's own traits to a token that can be snapped. Load sets whether its area detects
 * invisible units and finds the part that circles; UpdateSnapSquad later keeps the radius and the
 * circle in step with the squad.
 */
#include "battle/skill/SquadBonusBird.h"

#include "army/stat/UnitsBundleManager.h"
#include "battle/map/AreaDetection.h"
#include "battle/skill/SquadContainer.h"
#include "battle/unit/Unit.h"
#include "presentation/scenery/Movers.h"
#include "session/User.h"

namespace
{
constexpr SquadBonusKind kBird{BonusType::Bird, "Bird_Passive", "", "Hero_Nomad_RavenTaken"};
}

SquadBonusBird::SquadBonusBird(int p_id) : SquadBonusSnapped(kBird, p_id) {}

void SquadBonusBird::Load()
{
    // Comes first, because the code below dereferences m_sceneObject.
    SquadBonusSnapped::Load();
    // The bird belongs to the defender, so it is the opponent's when the player attacks.
    const bool isOpponents = User::Team() == TeamPlayer::Active;
    if (_areaDetection)
        _areaDetection->m_detectInvisibility =
            UnitsBundleManager::GetUnitBundle("unit.jumper.name", isOpponents)->HasMutagen("BirdDetectInvisibility");
    _rotateThis = m_sceneObject->GetComponentInChildren<RotateThis>();
    UpdateBirdCircleRadius();
    PostSound("Hero_Nomad_RavenWings");
}

void SquadBonusBird::UpdateBirdCircleRadius()
{
    constexpr float kOverSquad = 3, kOverPlace = 0.5f;
    if (_rotateThis)
        _rotateThis->m_radius = _snapSquad->IsSnapped() ? kOverSquad : kOverPlace;
}

void SquadBonusBird::HandleEvent(const UpdateSnapSquad& p_event)
{
    // Other tokens publish this event for their own SnapSquad too.
    if (p_event.m_snapSquad != _snapSquad)
        return;
    UpdateRadius();
    UpdateBirdCircleRadius();
}

// p_unit must not be null, because its transform is read for the position.
void SquadBonusBird::FillContext(SquadContainer& p_container, const std::shared_ptr<Unit>& p_unit)
{
    p_container.AddContextValue("unit_detected", p_unit);
    p_container.AddContextValue("detection_position", p_unit->m_transform->Position());
}
