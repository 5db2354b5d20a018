/*
 * Edits the user's armies and moves squads for a lesson. The functions that change armies ask
 * MayChangeArmies first, so a replay leaves the armies as they are. The two that move something
 * look up a tagged object and a squad's group, and do nothing when either is missing.
 */
#include "sequence/library/tutorial/LessonArmyMethods.h"

#include "army/Army.h"
#include "army/Squad.h"
#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "engine/object/World.h"
#include "plan/Zerkavon.h"
#include "plan/edit/GroupEdition.h"
#include "plan/edit/OrderEdition.h"
#include "sequence/engine/Script.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

namespace
{
bool MayChangeArmies()
{
    return Session::State() != UserState::WatchingReplay;
}
} // namespace

void LessonArmyMethods::ClearActiveSquad()
{
    if (const auto& army = Session::UserCurrent()->ActiveArmy(); army && MayChangeArmies())
        army->Clear();
}

void LessonArmyMethods::SetActiveSquad(int p_squadIndex, const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop)
{
    // Checked before the replay test, so a step without a hero or a troop throws even during a
    // replay.
    if (!p_hero || !p_troop)
        throw ScriptError("needs a hero and a troop");
    const std::shared_ptr<Army> army = Session::UserCurrent()->ActiveArmy();
    if (!army || !MayChangeArmies())
        return;
    army->RemoveSquad(p_squadIndex);
    const std::shared_ptr<Squad> squad = army->AddSquad(TeamPlayer::Active, p_squadIndex);
    squad->m_hero = p_hero;
    // Comes last because the hero, set just above, helps decide how many troops fit.
    squad->Fill(p_troop, army, false);
}

// Empties the armies in place; the lists that hold them keep their length.
void LessonArmyMethods::ClearPassiveMap(const std::shared_ptr<Map>&)
{
    if (MayChangeArmies())
        for (const std::shared_ptr<Zerkavon>& plans : Session::UserCurrent()->m_plans)
            for (const std::shared_ptr<Army>& plan : plans->m_plans)
                plan->Clear();
}

void LessonArmyMethods::SetSquadDestination(const std::string& p_tag, int p_squadIndex, TeamPlayer p_team)
{
    const SceneObject* const place = World::Current().FindWithTag(p_tag);
    if (const auto group = SquadGroup::Find(p_team, p_squadIndex); place && group)
        group->m_squad->SetDeployPosition(place->Position(), false, true);
}

void LessonArmyMethods::SetSquadOrderDestination(const std::string& p_tag, int p_squadIndex, TeamPlayer p_team)
{
    const SceneObject* const place = World::Current().FindWithTag(p_tag);
    const auto group = SquadGroup::Find(p_team, p_squadIndex);
    // A missing link anywhere between the group and its order component ends in a null pointer,
    // and then nothing moves.
    const SceneObject* const banner = group && group->m_groupEdition ? group->m_groupEdition->OrderObject.Get() : nullptr;
    if (auto* const order = banner ? banner->GetComponent<OrderEdition>() : nullptr; order && place)
        order->ForcePosition(place->Position());
}
