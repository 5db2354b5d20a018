#include "army/editor/HeroChoice.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/editor/EditSquadSystem.h"
#include "army/upgrade/GridHero.h"
#include "battle/group/SquadGroup.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"

using namespace OptionalParts;

namespace
{
/// Gives p_squad's hero to the squad that p_hero leads. Returns whether it did.
bool ChangePlaces(Squad& p_squad, const std::shared_ptr<UnitData>& p_hero)
{
    bool isChanged = false;
    for (const auto& other : std::vector(Session::UserCurrent()->ActiveArmy()->m_squads))
    {
        const auto hero = p_squad.m_hero;
        if (other->m_hero != p_hero || !hero)
            continue;
        p_squad.RemoveUnit(hero);
        other->AddUnit(hero, true, true);
        isChanged = true;
    }
    return isChanged;
}
} // namespace

void HeroChoice::Init(const std::shared_ptr<UnitData>& p_hero, GridHero& p_grid, bool p_selected)
{
    _unit = p_hero;
    _grid = p_grid;
    Show(m_selected, p_selected);
    Show(m_tutoArrow,
         Session::UserCurrent()->TutoState() == TutorialState::Step01_EditSquad && p_hero && p_hero->m_nameKey == "unit.dwarf.name");
}

void HeroChoice::Choose()
{
    const auto squad = EditSquadSystem::SquadEdited();
    if (_unit && MayChoose(squad.get()) && squad)
        Lead(*squad);
    if (_grid)
        _grid->Refresh();
}

bool HeroChoice::MayChoose(const Squad* p_squad) const
{
    const RosterError errors = Roster::HasUnit(_unit);
    if (errors == RosterError::None || (p_squad && p_squad->m_hero == _unit))
        return true;
    if (!HasAny(errors, RosterError::AllUnitsUsed))
    {
        AudioGlobalEmitter::PostEvent("UI_Negative"); // the cell shows the reason
        return false;
    }
    // To change places, this squad needs a hero to give.
    if (EditSquadSystem::IsInCamp() && EditSquadSystem::EditMode() && p_squad && p_squad->m_hero)
        return true;
    const char* const reason = EditSquadSystem::IsInCamp() ? "squad.hero.used" : "squad.hero.defUsed";
    Tutorial::DisplayError(Quorvel::LanguageManager::GetStringForKey(reason, {{"[HERO_NAME]", _unit->LocalizedName()}}), false);
    return false;
}

void HeroChoice::Lead(Squad& p_squad)
{
    const bool isUsed = HasAny(Roster::HasUnit(_unit), RosterError::AllUnitsUsed);
    // A new squad's own hero is used, too. He would change places with himself, which fills the squad before its troops are chosen.
    const bool canSwap = EditSquadSystem::IsInCamp() && EditSquadSystem::EditMode();
    const bool isSwapped = isUsed && canSwap && ChangePlaces(p_squad, _unit);
    // Without troops, the hero appears in the scene later, with the first troops.
    const bool hasTroops = p_squad.UnitType() != nullptr;
    if (!p_squad.AddUnit(_unit, hasTroops, true))
        return;
    if (!_unit->m_soundSelection.empty())
        AudioGlobalEmitter::PostEvent(_unit->m_soundSelection);
    if (p_squad.m_group)
        p_squad.m_group->AnimTeleportation();
    if (!hasTroops || isSwapped)
        EditSquadSystem::SelectTroop();
    else
        EditSquadSystem::Close(true);
}
