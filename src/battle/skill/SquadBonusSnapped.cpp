/*
 * Ties a token's template parts to its squad on loading, then turns each sighting in its own
 * detection area into context values, which the derived class picks in FillContext.
 */
#include "battle/skill/SquadBonusSnapped.h"

#include "battle/map/AreaDetection.h"
#include "battle/skill/SnapSquadContainer.h"
#include "battle/skill/SquadContainer.h"

void SquadBonusSnapped::Load()
{
    SquadBonus::Load();
    const auto squad = m_squad.Lock();
    _squadContainer = Part<SquadContainer>();
    if (_squadContainer)
        _squadContainer->Init(squad);
    if (SnapSquadContainer* const snapping = Part<SnapSquadContainer>())
        snapping->Init(_snapSquad, {squad});
    _areaDetection = Part<AreaDetection>();
    UpdateRadius();
}

void SquadBonusSnapped::UpdateRadius()
{
    constexpr float kRadius = 5;
    if (_areaDetection)
        _areaDetection->SetRadius(kRadius);
}

void SquadBonusSnapped::HandleEvent(const AreaDetectionEvent& p_event)
{
    // The event names its area, so sightings by another area are dropped here.
    if (_areaDetection && _areaDetection == p_event.m_areaDetection.get() && _squadContainer)
        FillContext(*_squadContainer, p_event.m_unit);
}
