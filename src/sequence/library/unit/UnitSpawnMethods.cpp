/*
 * Builds a new squad unit by unit and announces it with an event; two smaller functions preload
 * models and open a popup. SpawnUnit first reads side and power, which hold for the whole squad,
 * then creates each unit, sets its power, starts its life and assigns it to the squad. Only when
 * all units have joined does it load the squad and publish one SpawnUnitEvent.
 */
#include "sequence/library/unit/UnitSpawnMethods.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "army/card/HeroInfoDisplay.h"
#include "army/card/UnitDataDisplay.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitLife.h"
#include "core/event/NotificationSystem.h"
#include "core/pool/Prefabs.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "session/User.h"

namespace
{
// A given kind takes precedence over the spawner, whose own bundle is used otherwise. With neither
// of them the factor is 1.
float PowerFactor(const std::shared_ptr<Unit>& p_spawner, const std::shared_ptr<UnitData>& p_unitData, TeamPlayer p_team)
{
    const auto bundle = p_unitData  ? UnitsBundleManager::GetUnitBundle(p_unitData->m_nameKey, p_team != User::Team())
                        : p_spawner ? p_spawner->m_variableBundle
                                    : nullptr;
    return bundle ? bundle->Read<float>("coef.power", 1) : 1;
}

// p_index and p_total give each unit its own offset in the formation. Without the key the place is
// the world origin, with no offset.
glm::vec3 Place(const Dictionary& p_context, const std::string& p_positionKey, int p_index, int p_total)
{
    return p_context.Has(p_positionKey) ? Script::Position(p_context, p_positionKey) + GroupMove::OffsetPos(p_index, p_total)
                                        : glm::vec3(0);
}

void LookAwayFrom(const glm::vec3& p_position, SceneObject& p_unit)
{
    // The difference points from the position to the unit: seen from (0, 0, 0), a unit at (3, 0,
    // 0) looks along (3, 0, 0).
    p_unit.SetRotation(LookRotation(p_unit.Position() - p_position));
}
} // namespace

void UnitSpawnMethods::SpawnUnit(Sequence& p_sequence, const std::shared_ptr<UnitData>& p_unit, const std::string& p_teamPlayerKey,
                                 const std::string& p_positionKey, const std::string& p_saveIdKey, int p_number, bool p_setRotation,
                                 const std::shared_ptr<UnitData>& p_unitData)
{
    // Leaving here means that no empty squad is made and no event is published.
    if (p_number <= 0 || !p_unit)
        return;
    Dictionary& context = *p_sequence.m_context;
    const auto agent = p_sequence.Agent();
    const auto spawner = Script::OwnerUnit(p_sequence);
    const TeamPlayer team = context.Has(p_teamPlayerKey) ? Script::Team(context, p_teamPlayerKey) : TeamPlayer::Active;
    const float power = PowerFactor(spawner, p_unitData, team);
    const auto squad = std::make_shared<Squad>(nullptr);
    for (int i = 0; i < p_number; ++i)
    {
        const auto unit = Unit::Create(p_unit, Place(context, p_positionKey, i, p_number), team, false, false);
        // Links the unit to the one that spawned it; an owner that is no unit leaves the field as
        // Create set it.
        if (spawner)
            unit->m_idOwner = spawner->m_id;
        // The power comes before Init, so that whatever Init reads from the bundle already
        // includes it.
        unit->m_variableBundle->SetDefaultValue("coef.power", power);
        if (unit->m_life)
            unit->m_life->Init();
        // The side is set before AssignUnit receives the squad.
        squad->m_team = team;
        SquadGroup::AssignUnit(unit, team, squad);
        // The unit got its place in Create, which must come first because the direction is worked
        // out from that position.
        if (p_setRotation && agent && agent->m_transform && unit->m_transform)
            LookAwayFrom(agent->m_transform->Position(), *unit->m_transform);
        if (!p_saveIdKey.empty())
            context.Set(p_saveIdKey, unit->m_id);
    }
    squad->Load();
    NotificationSystem::Publish(SpawnUnitEvent{p_unit});
}

void UnitSpawnMethods::PreloadModel(const std::shared_ptr<SceneObject>& p_model, int p_number)
{
    Unit::Preload(p_model, p_number);
}

void UnitSpawnMethods::DisplayUnitInfo(Sequence& p_sequence, const std::string& p_unitKey, bool p_hideVideo)
{
    // A value of another type gives null, and then no popup opens.
    const auto unit = Value(p_sequence.m_context)[p_unitKey].As<UnitData>();
    if (!unit)
        return;
    UnitDataDisplay::OpenPopup(Prefabs::PopupHeroInfo(), unit, p_hideVideo,
                               [](const SceneObject& p_window)
                               {
                                   // The window may lack this component, and then it opens without
                                   // the call to Init.
                                   if (auto* const announcement = p_window.GetComponent<HeroInfoDisplay>())
                                       announcement->Init();
                               });
}
