/*
 * Fills the popup for one battle target. SetBattle takes the target, derives from it and the
 * current campaign stage whether it can be offered, and calls UpdateDisplay, which redraws every
 * part. The steps there share state: the requirement flags and the visibility of some cells, set
 * by earlier steps, decide what later ones show, so their order matters. A change in the bank
 * refreshes the text on missing resources, and a finished hero upgrade redraws everything. A null
 * Data() or reward hides or blanks its part instead of stopping the redraw.
 */
#include "world/attack/ConfirmBattleDisplay.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "base/Mine.h"
#include "battle/flow/BattleReward.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "economy/IconQuads.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "session/content/ConquestRewardContent.h"
#include "world/CampaignStage.h"
#include "world/DailyMission.h"
#include "world/Outpost.h"
#include "world/PVEStageData.h"
#include "world/attack/BattleRequirement.h"
#include "world/attack/HeroRequirement.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <fmt/format.h>

using namespace OptionalParts;
using Quorvel::LanguageManager;
using Quorvel::Utils::GroupNumberSeparated;

namespace
{
constexpr float kVictoryShare = 0.5f; ///< share of the capture points that a plain victory takes
// Caps the icons that one call of ShowRequirement adds. Units beyond the sixth are left out,
// though the text still gives the full number.
constexpr std::size_t kMostRequirements = 6;

/// What a plain victory pays, in currencies that the player can store.
Price Promised(const BattleReward& p_reward)
{
    return BankAccount::Storable(p_reward.ComputeRewardPrice(kVictoryShare));
}

/// The highest level of these camps or heroes that a player with this master lock can reach.
int HighestLevel(const auto& p_kinds, int p_masterLock)
{
    // Stays 0 if no evolution is open to this lock. With evolutions of level 5 at lock 1, level 10
    // at lock 2 and level 15 at lock 3, a master lock of 2 gives 10.
    int highest = 0;
    for (const auto& kind : p_kinds)
        for (const auto& level : kind->m_evolutions)
            if (level->m_minMasterLockLevel <= p_masterLock)
                highest = std::max(highest, level->m_upgrade.m_level);
    return highest;
}

bool MissionCounts()
{
    // Without a mission, or after it has ended, ShowPoints hides the cell with mission points,
    // even if the reward has some.
    const auto& mission = Session::MissionCurrent();
    return mission && mission->Ongoing();
}
} // namespace

void ConfirmBattleDisplay::Awake()
{
    // Empty entries in m_taxes get no display, so the indexes of m_taxes and
    // _multiResourcesDisplay needn't match.
    NotificationSystem::Subscribe(this);
    for (const auto& room : m_taxes)
        if (room)
            _multiResourcesDisplay.emplace_back(MultiResourcesDisplay::AddDisplayTo(*room, "MultiResourcesDisplayTaxes"));
}

void ConfirmBattleDisplay::HandleEvent(const BankUpdateEvent&)
{
    // An event can arrive between Awake and SetBattle, when there is no tax yet to compare with
    // the bank.
    if (_battle)
        UpdateMissing();
}

void ConfirmBattleDisplay::HandleEvent(const HeroUpgradeEvent& p_event)
{
    // The upgrade can change the requirement flags, and buttons, reward and unlock all depend on
    // them, so a partial refresh wouldn't do. Events for an upgrade that isn't finished are
    // ignored.
    if (_battle && p_event.m_finish)
        UpdateDisplay();
}

void ConfirmBattleDisplay::SetBattle(const std::shared_ptr<IBattle>& p_battle, bool p_canAttack)
{
    // p_battle must not be null, as it is dereferenced below. Everything derived here stays as it
    // is until the next SetBattle, also when events redraw the popup.
    _battle = p_battle;
    _stage = std::dynamic_pointer_cast<CampaignStage>(p_battle);
    _battleType = p_battle->GetBattleType();
    _canAttack = p_canAttack;
    const auto& current = Session::CampaignCurrent();
    // Stages are compared by pointer, so a stage other than the very object of the current one
    // counts as later, also when there is no current stage.
    _nextBossBattle = _stage && _stage != current;
    // With the current stage at location 12, an outpost at 15 is clouded and one at 12 isn't. A
    // raid never is, whatever its location, and without a current stage nothing is.
    _cloudedOutpost = (_stage || IsConquest(_battleType)) && current && current->m_locationIndex < p_battle->LocationIndex();
    _battleTax = p_battle->GetBattleTax();
    UpdateDisplay();
}

void ConfirmBattleDisplay::UpdateDisplay()
{
    // UpdateRequirements has to run before the reward, the unlock and the missing resources, which
    // read its flags or the attack button's visibility. UpdateUnlock has to follow UpdateReward,
    // because it may show the reward cell again after that has hidden it. The spacer comes last,
    // since it depends on the final state of that cell.
    UpdateMasterLock();
    UpdateTax();
    UpdateRequirements();
    UpdatePlace();
    UpdateReward();
    UpdateUnlock();
    UpdateMissing();
    UpdateLocked();
    Show(m_spacer, m_rewardCell && m_rewardCell->IsActiveSelf() && !_cloudedOutpost);
}

// --- The target ---

void ConfirmBattleDisplay::UpdatePlace()
{
    // A clouded outpost gets the PVE background even if it belongs to another player.
    const bool isScripted = _battleType == BattleType::Campaign || _battleType == BattleType::ConquestPVE || _cloudedOutpost;
    Draw(m_background, isScripted ? m_backgroundPVE : m_backgroundPVP);
    // For a stage and for an outpost the name is a language key and needs a lookup. Other battles
    // show GetName as it is.
    std::string place = _battle->GetName();
    if (_stage)
        place = LanguageManager::GetStringForKey(_stage->m_nameKey);
    else if (IsConquest(_battleType))
        place = LanguageManager::GetStringForKey(_battle->GetMapName());
    // If place and owner are the same text, it is written once: "Old Fort" rather than "Old Fort ·
    // Old Fort".
    const std::string owner = _battle->GetOpponentName();
    Write(m_place, place == owner ? owner : place + " · " + owner);
}

void ConfirmBattleDisplay::UpdateMasterLock()
{
    // Targets that aren't stages count as level 0, which hides the whole block on master locks.
    const int level = _stage ? _stage->m_masterlockLevel : 0;
    Show(m_tutorialMarker, _nextBossBattle && level >= 1);
    if (m_masterLock)
        m_masterLock->Owner().SetActive(level >= 1);
    Show(m_heroes, level >= 1);
    Show(m_camps, level >= 1);
    if (level < 1)
        return;
    // Replaces [L] in the sentence with the highest level that this master lock allows for the
    // given heroes or camps.
    const auto write = [level](const Ref<Text>& p_label, const char* p_key, const auto& p_kinds) {
        Write(p_label, LanguageManager::GetStringForKey(p_key, {{"[L]", std::to_string(HighestLevel(p_kinds, level))}}));
    };
    write(m_heroesLabel, "unlock.HeroML", Session::OrderedHeroes());
    if (const auto& camps = GlobalDataManager::Data().m_campDataBase)
        write(m_campsLabel, "unlock.CampML", camps->m_unitCamps);
}

// --- The tax ---

void ConfirmBattleDisplay::UpdateTax()
{
    for (const auto& display : _multiResourcesDisplay)
        if (display)
            display->SetPrice(_battleTax);
}

void ConfirmBattleDisplay::UpdateMissing()
{
    // Lists the shortfall of each currency that the bank can't cover. With a tax of 1500 and a
    // balance of 1200 it adds 300 and the currency's icon. Further currencies follow after two
    // spaces.
    User& user = *Session::UserCurrent();
    std::string missing;
    for (const Money& money : _battleTax.m_values)
        if (!BankAccount::Bankable(money))
            missing +=
                fmt::format("{}{} {}", missing.empty() ? "" : "  ", GroupNumberSeparated(money.m_value - user.Bank().Get(money.m_currency)),
                            IconQuads::QuadForCurrency(money.m_currency));
    // A missing army takes precedence and replaces the list of resources.
    if (!user.HasActiveArmy())
        missing = LanguageManager::GetStringForKey("battlepopup.noarmy");
    else if (!missing.empty())
        missing = LanguageManager::GetStringForKey("battlepopup.missing", {{"[1]", missing}});
    Write(m_missing, missing);
    // The text goes with the attack button, so it stays hidden while that is replaced by the
    // disabled one or the requirements aren't met.
    if (m_missing)
        m_missing->Owner().SetActive(!missing.empty() && m_attackButton && m_attackButton->IsActiveSelf());
}

void ConfirmBattleDisplay::UpdateLocked()
{
    // A later stage gets the general text, even if it is clouded too. Other clouded targets name
    // the stage that opens their location. If there is no such stage, the reason stays empty and
    // the text is hidden.
    std::string reason;
    if (_nextBossBattle)
        reason = LanguageManager::GetStringForKey("battlepopup.kingProgToaster");
    else if (const auto stage = _cloudedOutpost ? CampaignStage::StageOpening(_battle->LocationIndex()) : nullptr)
        reason = LanguageManager::GetStringForKey("battlepopup.locked", {{"[STAGE]", LanguageManager::GetStringForKey(stage->m_nameKey)}});
    Write(m_locked, reason);
    if (m_locked)
        m_locked->Owner().SetActive(!reason.empty());
}

// --- The requirements ---

void ConfirmBattleDisplay::UpdateRequirements()
{
    // ShowRequirement adds new children at each redraw, so those of the previous one have to go
    // first.
    if (m_requirementRoot)
        for (const auto& unit : m_requirementRoot->Owner().Children())
            Destroy(unit.get());
    // A target that can't be offered yet counts as having its requirements filled. That hides the
    // requirement panel and lets the reward and unlock steps go on, while canFight still keeps
    // both attack buttons hidden.
    const bool isOffered = !_nextBossBattle && !_cloudedOutpost;
    _requirementTroopFilled = !isOffered || ComputeRequirement(false);
    // Heroes come second, so if both requirements fail, their text and icon replace those of the
    // troops.
    _requirementHeroFilled = !isOffered || ComputeRequirement(true);
    const bool canFight = isOffered && RequirementsFilled();
    Show(m_attackButton, canFight && _canAttack);
    Show(m_disabledAttackButton, canFight && !_canAttack);
    Show(m_requirementPanel, !RequirementsFilled());
    for (const auto& room : m_taxes)
        if (room)
            room->Owner().SetActive(RequirementsFilled() && _battleTax.HasValue());
}

bool ConfirmBattleDisplay::ComputeRequirement(bool p_hero)
{
    // Raids and outposts have no requirements, so for them this leaves _requirementSquadFilled
    // untouched.
    if (!_stage)
        return true;
    const auto requirement = p_hero ? BattleRequirement::OfHeroes(*_stage) : BattleRequirement::OfTroops(*_stage);
    if (p_hero)
    {
        // Has to be set before ShowRequirement, which picks the icon and the button's text by it.
        // If three heroes are required, an army with two squads fails here whatever the heroes'
        // levels, and so does a missing army.
        const auto army = Session::UserArmy();
        _requirementSquadFilled = army && static_cast<int>(army->m_squads.size()) >= requirement.m_number;
    }
    if (!requirement.IsMet())
        ShowRequirement(requirement, p_hero);
    return requirement.IsMet();
}

void ConfirmBattleDisplay::ShowRequirement(const BattleRequirement& p_requirement, bool p_hero)
{
    for (std::size_t i = 0; i < std::min(p_requirement.m_units.size(), kMostRequirements); ++i)
        if (m_requirementRoot && m_requirementTemplate)
            Instantiate(*m_requirementTemplate, &m_requirementRoot->Owner())
                .GetComponent<HeroRequirement>()
                ->SetHero(p_requirement.m_units[i], p_requirement.m_level, false);
    // The number is a part of the key, for languages in which it changes the sentence.
    const std::string key = fmt::format("battlepopup.condition.{}.details{}", p_hero ? "hero" : "troop", p_requirement.m_number);
    // For two heroes of level 10 the key is "battlepopup.condition.hero.details2", and [1] becomes
    // 10.
    Write(m_requirementText, LanguageManager::GetStringForKey(key, {{"[1]", std::to_string(p_requirement.m_level)}}));
    // With too few squads the player first needs another squad, so that sprite takes the place of
    // the hero's.
    Draw(m_requirementIcon, !p_hero ? m_troopSprite : _requirementSquadFilled ? m_heroSprite : m_squadSprite);
    if (p_hero && !_requirementSquadFilled)
        Write(m_requirementButton, LanguageManager::GetStringForKey("teleporter.tooltip"));
}

// --- The reward ---

void ConfirmBattleDisplay::UpdateReward()
{
    // The chosen method writes the title and the price and returns the points. The price's
    // visibility is decided afterwards, because it depends on the price just set.
    const Points points = IsConquest(_battleType) ? ConquestReward() : _stage ? CampaignReward() : RaidReward();
    ShowPoints(points);
    if (m_reward)
        m_reward->Owner().SetActive(RequirementsFilled() && m_reward->m_price.HasValue());
}

ConfirmBattleDisplay::Points ConfirmBattleDisplay::ConquestReward()
{
    Write(m_title, LanguageManager::GetStringForKey("battlepopup.conquest"));
    Show(m_rewardCell, true);
    const auto outpost = std::dynamic_pointer_cast<Outpost>(_battle);
    const auto mine = outpost ? outpost->Mine() : nullptr;
    const auto level = mine ? mine->EvolutionCurrent() : nullptr;
    // An outpost shows what its mine yields instead of a payment. The cast drops a fraction, so a
    // rate of 12.8 appears as 12.
    if (m_reward && level)
    {
        m_reward->SetLocalizationKey("production.hour.short", "[1]");
        m_reward->SetPrice(Price(mine->m_type, static_cast<int>(level->m_productionRate)), false);
    }
    else if (m_reward)
        m_reward->HideAll();
    // The points depend on whether the outpost is scripted or a player's, not on the single
    // outpost. Without a reward all points are 0, and ShowPoints hides their cells.
    const auto reward = ConquestRewardContent::Reward(_battleType == BattleType::ConquestPVE);
    if (!reward)
        return {};
    return {reward->ComputeRewardLeaguePoint(kVictoryShare), reward->ComputeRewardMissionPoint(kVictoryShare), 0};
}

ConfirmBattleDisplay::Points ConfirmBattleDisplay::CampaignReward()
{
    Write(m_title, _stage->GetName());
    const auto& reward = _stage->GetReward();
    // The reward of a clouded stage is kept back, as if it had none.
    const bool isKnown = reward && !_cloudedOutpost;
    Show(m_rewardCell, isKnown && RequirementsFilled());
    if (m_reward)
        m_reward->SetPrice(isKnown ? std::optional(Promised(*reward)) : std::nullopt, false);
    // While requirements are unmet, zero points hide these cells along with the reward cell,
    // leaving the room to the requirement panel.
    if (!isKnown || !RequirementsFilled())
        return {};
    return {reward->ComputeRewardLeaguePoint(kVictoryShare), reward->ComputeRewardMissionPoint(kVictoryShare), 0};
}

ConfirmBattleDisplay::Points ConfirmBattleDisplay::RaidReward()
{
    Write(m_title, LanguageManager::GetStringForKey("battlepopup.raid"));
    // Of the three kinds, a raid alone gives trophies. It doesn't touch m_rewardCell.
    const auto& reward = _battle->GetReward();
    if (m_reward)
        m_reward->SetPrice(reward ? std::optional(Promised(*reward)) : std::nullopt, false);
    if (!reward)
        return {};
    return {reward->ComputeRewardLeaguePoint(kVictoryShare), reward->ComputeRewardMissionPoint(kVictoryShare),
            reward->ComputeRewardTrophiesPoint(kVictoryShare)};
}

void ConfirmBattleDisplay::ShowPoints(const Points& p_points)
{
    // Zero hides a cell. The texts are written in any case, so a hidden cell holds no old number.
    Show(m_leagueCell, p_points.m_league > 0);
    Show(m_missionCell, p_points.m_mission > 0 && MissionCounts());
    Show(m_trophiesCell, p_points.m_trophies > 0);
    Write(m_league, GroupNumberSeparated(p_points.m_league));
    Write(m_mission, GroupNumberSeparated(p_points.m_mission));
    Write(m_trophies, GroupNumberSeparated(p_points.m_trophies));
}

void ConfirmBattleDisplay::UpdateUnlock()
{
    // ShowUnlock only switches cells on, so both have to be off before it, or a redraw would keep
    // an old one.
    Show(m_unlockCell, false);
    Show(m_unlockHeroCell, false);
    if (_stage && _stage->Data() && RequirementsFilled())
        ShowUnlock(*_stage);
    // CampaignReward has hidden the reward cell of a clouded stage, but an unlock in m_unlockCell
    // needs it visible.
    if (_cloudedOutpost && m_unlockCell && m_unlockCell->IsActiveSelf())
        Show(m_rewardCell, true);
}

/// Shows at most one of the things that the stage unlocks.
void ConfirmBattleDisplay::ShowUnlock(const CampaignStage& p_stage)
{
    // Data() must not be null; UpdateUnlock checks it. The first match wins, in the order unit,
    // turtle, hero shop, hero, building. A unit that the player already has is passed over, so a
    // later entry can still show.
    const PVEStageData& data = *p_stage.Data();
    const GlobalData& settings = GlobalDataManager::Data();
    const auto show = [this](const std::string& p_text, const std::shared_ptr<Sprite>& p_sprite)
    {
        Show(m_unlockCell, true);
        Write(m_unlockText, p_text);
        Draw(m_unlockImage, p_sprite);
    };
    if (const auto& unit = data.m_unlockUnit; unit && !Session::UserCurrent()->IsUnlocked(unit))
        return show(LanguageManager::GetStringForKey("unlock.unit", {{"[UNIT]", unit->LocalizedNamePlural()}}), unit->ImageFull());
    if (data.m_unlockTurtle)
        return show(LanguageManager::GetStringForKey("unlock.turtle"), settings.m_turtleIcon);
    if (data.m_unlockHeroShop)
        return show(LanguageManager::GetStringForKey("unlock.heroshop"), settings.m_heroShopIcon);
    // A hero has its own cell, image and text, so it doesn't go through show.
    if (const auto& hero = data.m_unlockHero)
    {
        Show(m_unlockHeroCell, true);
        Write(m_unlockHeroText, LanguageManager::GetStringForKey("unlock.hero", {{"[UNIT]", hero->LocalizedName()}}));
        Draw(m_unlockHeroImage, hero->m_iconHead);
        return;
    }
    if (const std::string& building = data.m_unlockBuilding; !building.empty() && !Session::CheckBuildingUnlocked(_stage))
    {
        // The language key is in lower case, but the sprite's key keeps the spelling of the data:
        // "Mine.Gold" gives the text "mine.gold" and the sprite "unlock.building.Mine.Gold".
        const std::string name = LanguageManager::GetStringForKey(boost::algorithm::to_lower_copy(building));
        show(LanguageManager::GetStringForKey("unlock.building", {{"[BUILDING]", name}}),
             SpriteCollection::Get("unlock.building." + building));
    }
}

// --- The buttons ---

void ConfirmBattleDisplay::ShowHint()
{
    if (_nextBossBattle)
        Tutorial::DisplayInfo("battlepopup.kingProgToaster", true, {}, true, false);
}

void ConfirmBattleDisplay::OpenCamp()
{
    // During the tutorial the button does nothing.
    const auto user = Session::UserCurrent();
    if (!user->IsTutorialDone())
        return;
    // With enough squads, exactly one of the two flags is set: the forge if the heroes meet their
    // requirement, otherwise the tent. With too few squads neither flag is changed here, and the
    // camp just opens.
    if (_requirementSquadFilled)
    {
        user->SetShouldOpenForge(_requirementHeroFilled);
        user->SetShouldOpenTent(!_requirementHeroFilled);
    }
    Session::LoadUserCamp();
}
