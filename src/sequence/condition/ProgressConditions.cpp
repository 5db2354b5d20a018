/*
 * Answers questions about the player's progress from the session, the tutorial, the unit
 * evolutions and the camps. The level tests pass the level they find and the script's number to
 * Evaluate, with the script's comparator. Both camp tests go through CampOf, so they agree on
 * which camp belongs to a unit. CampaignDialogExist instead builds a text key from the sequence's
 * context and looks for it among the language keys.
 */
#include "sequence/condition/ProgressConditions.h"

#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "core/language/LanguageManager.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "world/CampaignStage.h"
#include "world/PVEStageData.h"

#include <fmt/format.h>

namespace
{
/// The camp that trains this unit; null when there is none, or its level is unknown.
std::shared_ptr<Camp> CampOf(const std::shared_ptr<UnitData>& p_unit)
{
    // The first camp for the unit decides: when it has no current evolution, the search ends with
    // null and tries no later camp. A camp returned from here therefore has an evolution, which
    // CampLevel reads without a check.
    for (const auto& camp : Session::UserCurrent()->m_camps)
        if (camp->Data() && camp->Data()->m_unit == p_unit)
            return camp->EvolutionCurrent() ? camp : nullptr;
    return nullptr;
}

/// Whether this battle may have a dialog. After the tutorial only the main stages of the campaign do.
bool CanHaveDialog(const PVEStageData& p_opponent)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return true;
    // A battle that belongs to no campaign stage has no dialog either.
    const auto stage = p_opponent.CampaignStage();
    return stage && !stage->m_isAdditionalCampaign;
}
} // namespace

bool ProgressConditions::TutorialState(::TutorialState p_state)
{
    return Session::UserCurrent()->TutoState() == p_state;
}

bool ProgressConditions::TutorialCompleted(const std::string& p_tutorialName, bool p_completed)
{
    return Tutorial::TutorialCompleted(p_tutorialName) == p_completed;
}

bool ProgressConditions::CampaignDialogExist(Sequence& p_sequence, bool p_after, const std::string& p_indexKey)
{
    const auto opponent = Session::PVEStageDataCurrent();
    const Dictionary& context = *p_sequence.m_context;
    // The opponent is tested before it is dereferenced, and both keys before their entries are
    // read below.
    if (!opponent || !CanHaveDialog(*opponent) || !context.Has(p_indexKey) || !context.Has("campaign"))
        return false;
    // "dialog.masterlock3.before.2.left.sculptor": the last part says who speaks.
    const std::string start = fmt::format("dialog.masterlock{}.{}.{}", Script::Entry(context, "campaign").ToText(),
                                          p_after ? "after" : "before", Script::Entry(context, p_indexKey).ToText());
    const auto key = Quorvel::LanguageManager::GetKeyStartingWith(start);
    // The speaker is what follows the last dot: a key ending in ".sculptor" leads to the unit
    // "unit.sculptor.name".
    return key && Session::FindUnit(fmt::format("unit.{}.name", key->substr(key->rfind('.') + 1)));
}

bool ProgressConditions::HeroLevel(const Kind& p_unitData, Comparator p_comparator, int p_level)
{
    // A null unit is a script error here, while HeroLeveling takes it to mean any unit.
    if (!p_unitData)
        throw ScriptError("needs a unit");
    return Evaluate(p_comparator, UnitEvolutionsContainer::GetUnitLevel(p_unitData), p_level);
}

bool ProgressConditions::HeroLeveling(const Kind& p_unitData)
{
    return !UnitEvolutionsContainer::GetUpgradingEvolution(true, true, p_unitData).empty();
}

bool ProgressConditions::CampLevel(const Kind& p_unit, Comparator p_comparator, int p_level)
{
    // Without a camp the comparison isn't made, so even a test for a level below 3 is false then.
    const auto camp = CampOf(p_unit);
    return camp && Evaluate(p_comparator, camp->EvolutionCurrent()->m_upgrade.m_level, p_level);
}

bool ProgressConditions::CampInConstruction(const Kind& p_unit)
{
    const auto camp = CampOf(p_unit);
    return camp && camp->InConstruction();
}
