/*
 * Keeps one evolution line: the level reached, the training for the next one, its locks and its
 * texts. Create gathers the unit's records of one category, and UpdateLevel picks the current and
 * the next record from them, on which the training, the locks and most texts rest. A training runs
 * from BuildNextLevel through SetCompletedAt, which asks UnitEvolutionsContainer for a slot, to
 * UpdateTime, which raises the level and publishes the end. These steps change the player's side
 * at once; the requests to the server are queued by separate calls.
 */
#include "army/UnitEvolution.h"

#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/stat/UnitsBundleManager.h"
#include "base/Camp.h"
#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "net/RequestManager.h"
#include "session/BuyHandler.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <boost/algorithm/string/erase.hpp>
#include <fmt/format.h>

using Quorvel::LanguageManager;
using Quorvel::RequestManager;

namespace
{
/// The player's first camp that has a stock of this troop.
std::shared_ptr<Camp> CampWithStockOf(const std::shared_ptr<UnitData>& p_troop)
{
    // A camp may have no stock, so that is tested first. Troops are compared by pointer: another
    // UnitData object with the same name key would not match.
    for (const auto& camp : Session::UserCurrent()->m_camps)
        if (const auto stock = camp->Stock(); stock && stock->UnitData() == p_troop)
            return camp;
    return nullptr;
}
} // namespace

// --- Creation ---

std::shared_ptr<UnitEvolution> UnitEvolution::Create(const std::shared_ptr<::UnitData>& p_unitData, const std::string& p_category,
                                                     int p_level, int p_nextLevelAt)
{
    const std::shared_ptr<UnitEvolution> line(new UnitEvolution(p_unitData));
    // A shared_ptr must own the line before this call, because SetCompletedAt may hand the line to
    // a training slot. The constructor could not do that.
    line->SetCompletedAt(p_nextLevelAt);
    line->TakeRecords(p_category);
    line->UpdateLevel(p_level);
    return line;
}

void UnitEvolution::TakeRecords(const std::string& p_category)
{
    for (const Record& record : _unitData->m_evolutions)
        if (record->m_category == p_category)
            _evolutions.push_back(record);
    // Without records the line keeps its default kind and an empty category, and front() below
    // would have nothing to read.
    if (_evolutions.empty())
        return;
    // UpdateLevel stops at the first higher level and UpdateVariableBundle takes records by
    // position, so both need this order.
    std::ranges::stable_sort(_evolutions, {}, [](const Record& p_record) { return p_record->m_upgrade.m_level; });
    _sortType = _evolutions.front()->m_sortType;
    _category = p_category;
    _isStarter =
        std::ranges::all_of(_evolutions, &UnitEvolutionData::m_isStarter, [](const Record& p_record) -> auto& { return *p_record; });
}

// --- The level ---

void UnitEvolution::UpdateLevel(int p_level)
{
    // The current record must match the level exactly, while the next one is the first above it.
    // With levels 1, 2 and 3, level 0 gives none and 1, level 2 gives 2 and 3, and level 3 gives 3
    // and none.
    _currentEvolutionData = _nextEvolutionData = nullptr;
    for (const Record& record : _evolutions)
    {
        const int level = record->m_upgrade.m_level;
        if (level == p_level && !_currentEvolutionData)
            _currentEvolutionData = record;
        if (level > p_level)
        {
            _nextEvolutionData = record;
            break;
        }
    }
    UpdateVariableBundle();
}

void UnitEvolution::UpdateVariableBundle()
{
    if (!_currentEvolutionData)
        return;
    // Not GetUnitBundle: trainings also end while it returns the stats of a replay.
    const auto bundle = UnitsBundleManager::GetOwnBundle(_unitData->m_nameKey);
    // Take out the modifiers of every record first, so that a repeated call doesn't add those of
    // the lower levels a second time.
    for (const Record& record : _evolutions)
        for (const std::string& mutagen : record->m_mutagens)
            bundle->RemoveMutagen(mutagen);
    // Levels run 1, 2, 3 without gaps, so the level is also the number of records reached: level 2
    // adds the records at 0 and 1. The minimum keeps the loop inside the list.
    const auto reached = std::min(static_cast<std::size_t>(std::max(Level(), 0)), _evolutions.size());
    for (std::size_t i = 0; i < reached; ++i)
        bundle->AddMutagens(_evolutions[i]->m_mutagens);
}

// --- Training ---

double UnitEvolution::UpgradeTimeLeft() const
{
    // Zero or negative once the training is over, and far below zero when there is none, as
    // _nextLevelAt is then -1. Test Upgrading() before using it.
    return _nextLevelAt - Quorvel::Utils::TimestampDouble(true);
}

std::string UnitEvolution::UpgradeMarker() const
{
    // The marker names the unit, not the line, so the lines of one unit share it.
    return (_unitData->m_isHero ? "hero_tent_anim_" : "forge_anim_") + _unitData->m_nameKey;
}

// The end time is stored in both cases, but the marker is set to -1 only if the line holds a slot.
// A caller that empties the slot beforehand, as ParseUnitEvolutions does, thus ends the training
// without touching the marker.
void UnitEvolution::SetCompletedAt(int p_value)
{
    _nextLevelAt = p_value;
    const auto self = Share(*this);
    if (p_value >= 1)
    {
        Session::UserCurrent()->AddAnimationUpgradeData(UpgradeMarker(), p_value);
        UnitEvolutionsContainer::AddUnitEvolution(self);
    }
    else if (UnitEvolutionsContainer::IsUnitEvolutionStarted(self))
    {
        Session::UserCurrent()->AddAnimationUpgradeData(UpgradeMarker(), -1);
        UnitEvolutionsContainer::RemoveUnitEvolution(self);
    }
}

void UnitEvolution::BuildNextLevel(const Price& p_upgradePrice)
{
    Session::UserCurrent()->Bank().Sub(p_upgradePrice);
    if (!_nextEvolutionData)
        return;
    // A duration of 60 started at 1000 ends at 1060. The event follows, so its handlers already
    // find the line in training.
    SetCompletedAt(Quorvel::Utils::Timestamp(true) + _nextEvolutionData->m_upgrade.m_duration);
    NotificationSystem::Publish(HeroUpgradeEvent{_unitData, false, p_upgradePrice, Share(*this)});
}

void UnitEvolution::AccelerateBuild(int p_premiumAcceleration)
{
    Session::UserCurrent()->Bank().Sub(CurrencyType::Premium, p_premiumAcceleration);
    // Publish before the end time moves, or the event would report no time left instead of the
    // seconds that were skipped. The level isn't raised here: UpdateTime does that once it finds
    // the time over.
    NotificationSystem::Publish(HeroAccelerateEvent(UpgradeTimeLeft(), Share(*this), p_premiumAcceleration));
    if (_nextEvolutionData && Upgrading())
        _nextLevelAt = Quorvel::Utils::Timestamp(true);
}

void UnitEvolution::UpdateTime()
{
    if (!Upgrading() || UpgradeTimeLeft() > 0)
        return;
    // The level goes up before the training ends and the event comes last, so handlers of the
    // event see the new level and a line no longer in training.
    if (_nextEvolutionData)
        UpdateLevel(_nextEvolutionData->m_upgrade.m_level);
    SetCompletedAt(-1);
    NotificationSystem::Publish(HeroUpgradeEvent{_unitData, true, {}, nullptr});
}

void UnitEvolution::BatchBuyRequest(bool p_completeWithPremium)
{
    BatchRequest("upgrade", p_completeWithPremium);
}
void UnitEvolution::BatchAccelerateRequest()
{
    BatchRequest("accelerate", false);
}

void UnitEvolution::BatchRequest(const std::string& p_action, bool p_completeWithPremium)
{
    // The request names the next level as it is now. Queue it before UpdateTime raises the level,
    // or it would name the one after.
    if (!_nextEvolutionData)
        return;
    const bool hero = _unitData->m_isHero;
    Value body =
        Value::Of({{"evolution_name_key", _nextEvolutionData->m_name}, {hero ? "hero_name_key" : "troop_name_key", _unitData->m_nameKey}});
    if (p_completeWithPremium)
        body.Set("complete_with_premium", true);
    // The event name joins the unit's kind and the action: "heroes_upgrade" or
    // "troops_accelerate". The money is asked for after it, in the same batch.
    RequestManager::BatchEvent((hero ? "heroes_" : "troops_") + p_action, body, BuyHandler);
    RequestManager::BatchEvent("user_money_get");
}

// --- Locks ---

bool UnitEvolution::MasterLocked() const
{
    // Reaching the needed level exactly opens the lock.
    return _nextEvolutionData && Session::UserCurrent()->MasterLockLevel() < _nextEvolutionData->m_minMasterLockLevel;
}

// Stat lines need level 4 during the tutorial's training step, whatever their record says.
// Otherwise the next record is read without a test, so callers must make sure that there is one.
int UnitEvolution::RequiredUnitLevel() const
{
    const bool lesson = _sortType == ::SortType::Stat && Session::UserCurrent()->TutoState() == TutorialState::Step08_TrainingHero;
    return lesson ? 4 : _nextEvolutionData->m_minUnitLevel;
}

bool UnitEvolution::HeroLevelLocked() const
{
    return _nextEvolutionData && UnitEvolutionsContainer::GetUnitLevel(_unitData) < RequiredUnitLevel();
}

bool UnitEvolution::CampLevelLocked() const
{
    if (!_nextEvolutionData || _unitData->m_isHero)
        return false;
    const auto camp = CampWithStockOf(_unitData);
    const auto record = camp ? camp->EvolutionCurrent() : nullptr;
    // Without a camp or a camp record the level counts as 0, which still passes when the record
    // needs level 0.
    return (record ? record->m_upgrade.m_level : 0) < _nextEvolutionData->m_minCampLevel;
}

std::shared_ptr<UnitData> UnitEvolution::TroopOfCamp() const
{
    // A hero's stat and power lines get null here, and SkullsLocked then leaves them open.
    return _unitData->m_isHero ? LeadershipTroop() : _unitData;
}

bool UnitEvolution::SkullsLocked() const
{
    const auto troop = _nextEvolutionData ? TroopOfCamp() : nullptr;
    return troop && !CampWithStockOf(troop);
}

bool UnitEvolution::WaitsForBattle() const
{
    // A troop that is unlocked but has no camp yet needs no battle. TroopOfCamp() isn't null here,
    // because SkullsLocked() has just found a troop.
    return MasterLocked() || (SkullsLocked() && !Session::UserCurrent()->IsUnlocked(TroopOfCamp()));
}

std::string UnitEvolution::MasterlockedString() const
{
    if (!MasterLocked())
        return {};
    // The first stage with exactly the needed level gives the number in the text; if no stage has
    // it, the text is empty.
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (stage->m_masterlockLevel == _nextEvolutionData->m_minMasterLockLevel)
            return LanguageManager::GetStringForKey("label.lockcampaign", {{"[N]", std::to_string(stage->m_ordering)}});
    return {};
}

std::string UnitEvolution::LevelLockedString() const
{
    if (!HeroLevelLocked())
        return {};
    return LanguageManager::GetStringForKey("upgrade.levelrequired",
                                            {{"[1]", _unitData->LocalizedName()}, {"[2]", std::to_string(RequiredUnitLevel())}});
}

std::string UnitEvolution::CampLockedString() const
{
    if (!CampLevelLocked())
        return {};
    const auto& camps = GlobalDataManager::Data().m_campDataBase;
    // The camp database may be null or lack this troop. The text then has an empty camp name but
    // still shows the level.
    const auto camp = camps ? camps->CampOf(_unitData) : nullptr;
    const std::string campName = camp ? LanguageManager::GetStringForKey(camp->m_nameKey) : "";
    return LanguageManager::GetStringForKey("upgrade.camplevelrequired",
                                            {{"[1]", campName}, {"[2]", std::to_string(_nextEvolutionData->m_minCampLevel)}});
}

std::string UnitEvolution::SkullsLockedString() const
{
    return SkullsLocked() ? CampaignStage::CampaignLockedString(TroopOfCamp()) : std::string();
}

std::string UnitEvolution::LockedString() const
{
    if (MasterLocked())
        return MasterlockedString();
    // A missing camp is named before a camp level that is too low, since a troop without a camp
    // usually fails both tests.
    if (SkullsLocked())
        return SkullsLockedString();
    return CampLevelLocked() ? CampLockedString() : LevelLockedString();
}

// --- What the screens show ---

std::string UnitEvolution::NameKey() const
{
    // Power lines add the unit's short name, so each unit can have its own text; the other kinds
    // share one per category.
    return _sortType == ::SortType::Power ? fmt::format("{}_{}", _category, _unitData->ShortName()) : _category;
}

std::string UnitEvolution::DescriptionKey() const
{
    // The first level of a power brings the hero's skill for plans, which has its own text.
    return NameKey() + (_sortType == ::SortType::Power && !UserBought() ? ".first" : ".description");
}

std::string UnitEvolution::IconName() const
{
    // NameKey() already holds the short name for a power, so only stat lines add it here.
    const std::string icon = "icon." + NameKey();
    return _sortType == ::SortType::Stat ? fmt::format("{}_{}", icon, _unitData->ShortName()) : icon;
}

std::shared_ptr<UnitData> UnitEvolution::LeadershipTroop() const
{
    // Only a troop that was found is kept; after a failed search the next call searches again.
    if (_leadershipTroop || _sortType != ::SortType::Leadership)
        return _leadershipTroop;
    // "leadership_peasant" becomes "peasant.name", and the first unit whose name key contains that
    // is the troop.
    const std::string ending = boost::algorithm::erase_all_copy(_category, "leadership_") + ".name";
    for (const auto& unit : Session::AllUnits())
        if (unit->m_nameKey.find(ending) != std::string::npos)
            return _leadershipTroop = unit;
    return nullptr;
}

bool UnitEvolution::ShowTutorialArrow() const
{
    return Session::UserCurrent()->TutoState() == TutorialState::Step08_TrainingHero && _category == "leadership_peasant";
}
