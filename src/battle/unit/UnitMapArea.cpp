/*
 * Casts a ray down from the unit every 0.1 s, looks up the terrain setting by the tag of the
 * object hit, and keeps both. LookDown falls back to the ordinary ground when nothing is hit or
 * the tag has no setting. A change of setting is published as a MapAreaEvent and also triggers
 * MapAreaUpdate in the sequence system.
 */
#include "battle/unit/UnitMapArea.h"

#include "battle/group/SquadGroup.h"
#include "battle/map/MapArea.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"

namespace
{
constexpr float kAreaPeriod = 0.1f;       ///< seconds
constexpr float kHeight = 5, kDepth = 10; ///< metres: start of the ray above the unit, and its length

const MapAreaSetting& OrdinaryGround()
{
    // Static, because _area keeps the address after the call.
    static const MapAreaSetting plain;
    const auto& areas = GlobalDataManager::Data().m_areas;
    return areas.empty() ? plain : areas.front();
}

SceneObject* GroundUnder(const glm::vec3& p_position)
{
    const unsigned layer = Layers::Mask({"MapArea"});
    // Starting 5 m above the unit with a length of 10 m, the ray reaches 5 m below it.
    const auto hit = Physics::Raycast({p_position + glm::vec3(0, kHeight, 0), {0, -1, 0}}, kDepth, layer);
    return hit && hit->m_collider ? &hit->m_collider->Owner() : nullptr;
}
} // namespace

void UnitMapArea::Start()
{
    if (Session::State() == UserState::EditingActive)
        Destroy(this);
    else
        StartRoutine(LookDown());
}

const MapAreaSetting& UnitMapArea::Area() const
{
    if (!_area)
        _area = &OrdinaryGround();
    return *_area;
}

bool UnitMapArea::IsImmune() const
{
    return m_unit && m_unit->m_group && m_unit->m_group->HasFlag(UnitFlag::ImmuneToTerrain);
}

Routine UnitMapArea::LookDown()
{
    while (m_unit)
    {
        _ground = GroundUnder(Owner().Position());
        const MapAreaSetting* area = _ground ? MapArea::FindSetting(_ground->m_tag) : nullptr;
        if (!area)
            area = &OrdinaryGround();
        // _area starts null, so the first look publishes even the ordinary ground, unless Area()
        // was called before and has already stored it.
        if (std::exchange(_area, area) != area)
        {
            NotificationSystem::Publish(MapAreaEvent{m_unit.Lock(), area});
            SequenceSystem::TriggerEvent(m_unit, "MapAreaUpdate");
        }
        co_await Seconds(kAreaPeriod);
    }
}
