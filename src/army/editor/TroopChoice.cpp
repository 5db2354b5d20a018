/*
 * Fills one cell of the editor's troop grid, and gives its troop to the edited squad on a tap.
 * Init stores the troop and sets the marks. Choose asks MayChoose, which reads the roster and
 * tells the player about a refusal, and Follow then fills the squad and closes the editor. The
 * grid is refreshed after a refusal too.
 */
#include "army/editor/TroopChoice.h"

#include "army/Roster.h"
#include "army/Squad.h"
#include "army/UnitData.h"
#include "army/editor/EditSquadSystem.h"
#include "army/editor/GridTroop.h"
#include "battle/group/SquadGroup.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/widget/OptionalParts.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "world/CampaignStage.h"

using namespace OptionalParts;

void TroopChoice::Init(const std::shared_ptr<UnitData>& p_troop, GridTroop& p_grid, bool p_selected)
{
    _unit = p_troop;
    _grid = p_grid;
    for (const auto& mark : m_selectionObjects)
        Show(mark, p_selected);
    Show(m_tutoArrow,
         Session::UserCurrent()->TutoState() == TutorialState::Step01_EditSquad && p_troop && p_troop->m_nameKey == "unit.peasant.name");
}

void TroopChoice::Choose()
{
    const auto squad = EditSquadSystem::SquadEdited();
    // A tap on the troop that the squad already has skips MayChoose and Follow: it makes the
    // sound, but the squad stays as it is and the editor stays open.
    const bool isChosen = squad && squad->UnitType() == _unit;
    if (_unit && squad && (isChosen || MayChoose()))
    {
        AudioGlobalEmitter::PostEvent("UI_Generic_Light"); // not in the template: a refusal has its own sound
        if (!isChosen)
            Follow(*squad);
    }
    if (_grid)
        _grid->Refresh();
}

bool TroopChoice::MayChoose() const
{
    // A camp that is too small to fill the squad still gives its troops.
    const RosterError errors = Without(Roster::HasUnit(_unit), RosterError::CampTooSmall);
    // Only the first matching error is reported: with both NoCamp and AllUnitsUsed set, the player
    // reads about the camp.
    if (HasAny(errors, RosterError::NoCamp))
        Tutorial::DisplayError(CampaignStage::CampaignLockedString(_unit), false);
    else if (HasAny(errors, RosterError::AllUnitsUsed))
        Tutorial::DisplayError("unit.allused", true);
    else if (errors != RosterError::None)
        AudioGlobalEmitter::PostEvent("UI_Negative"); // the cell shows a lock
    return errors == RosterError::None;
}

void TroopChoice::Follow(Squad& p_squad)
{
    if (!p_squad.UnitType())
    {
        // Adding the hero again makes it appear in the scene.
        const auto hero = std::exchange(p_squad.m_hero, nullptr);
        p_squad.AddUnit(hero, true, true);
    }
    p_squad.Fill(_unit, true);
    if (p_squad.m_group)
        p_squad.m_group->AnimTeleportation();
    EditSquadSystem::Close(true);
}
