/*
 * Keeps what the player has reached and owns, and answers questions about it: tutorial step,
 * plans, unlocks, guild rights and upgrades still to be shown. Changes of the tutorial step and of
 * the upgrade marks are written out with SaveUserPref. The lookups of plans and buildings go
 * through Session::UserCurrent() and not through the object at hand, so a current user must exist
 * before they are called.
 */
#include "session/User.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "core/event/NotificationSystem.h"
#include "net/AuthenticationSystem.h"
#include "plan/Zerkavon.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "social/Guild.h"
#include "world/CampaignStage.h"
#include "world/Map.h"

#include <algorithm>
#include <utility>

namespace
{
// Changes only the letters A to Z; other bytes stay as they are, whatever the locale.
std::string Lowered(std::string p_text)
{
    std::ranges::transform(p_text, p_text.begin(),
                           [](char p_each) { return p_each >= 'A' && p_each <= 'Z' ? p_each + ('a' - 'A') : p_each; });
    return p_text;
}

/// Null when m_plans has no set for the map.
std::shared_ptr<Zerkavon> FindZerkavon(const std::string& p_mapName)
{
    std::shared_ptr<Zerkavon> found;
    // The loop runs to the end, so of two sets for the same map the last one counts.
    for (const std::shared_ptr<Zerkavon>& plans : Session::UserCurrent()->m_plans)
        if (plans->m_mapName == p_mapName)
            found = plans;
    return found;
}
} // namespace

User::User() : _unitRoster(std::make_shared<Roster>()), _activeArmy(std::make_shared<Army>(std::string()))
{
    m_storages.push_back(std::make_shared<Storage>(CurrencyType::Freemium1, 0, 1, -1));
    m_mines.push_back(std::make_shared<Mine>(CurrencyType::Freemium1, 0, 1, -1, 0, std::string()));
}

User::~User() = default;

void User::SetTutoState(TutorialState p_state)
{
    if (p_state == _tutoState)
        return;
    // The order matters: UpdateTutorialData reads the new state, and listeners must find the data
    // already updated when the event arrives.
    _tutoState = p_state;
    SaveUserPref();
    Tutorial::UpdateTutorialData();
    NotificationSystem::Publish(TutorialStateUpdateEvent());
}

bool User::HasActiveArmy() const
{
    return _activeArmy && !_activeArmy->m_squads.empty();
}

TeamPlayer User::Team()
{
    return HasAny(Session::State(), UserState::EditingActive | UserState::PlayingActive) ? TeamPlayer::Active : TeamPlayer::Passive;
}

// --- The tutorial's purchases of heroes ---

bool User::IsPurchaseDue(const char* p_step, const std::shared_ptr<CampaignStage>& p_unlocking) const
{
    if (!p_unlocking || std::ranges::count(m_tutorialCompleted, p_step) > 0)
        return false;
    const std::shared_ptr<CampaignStage>& current = Session::CampaignCurrent();
    // The unlocking stage has to lie behind the player: with an ordering of 3, a current stage of
    // 3 isn't enough, but 4 is. Without a current stage, only a won campaign counts.
    const bool isUnlocked = current ? p_unlocking->m_ordering < current->m_ordering : Session::CampaignWon();
    // Also needs an unlocked hero of whom the roster has none, otherwise there would be nothing
    // left to buy.
    return isUnlocked && std::ranges::any_of(m_unlockedUnits, [this](const auto& p_unit)
                                             { return p_unit->m_isHero && _unitRoster->NumberOfUnit(p_unit, false) == 0; });
}

bool User::TutoShopFirst() const
{
    return IsPurchaseDue("hero_shop_first_purchase", CampaignStage::CampaignStageUnlockingFirstHeroShop());
}

bool User::TutoShopSecond() const
{
    return IsPurchaseDue("hero_shop_second_purchase", CampaignStage::CampaignStageUnlockingSecondHeroShop());
}

// --- Plans ---

int User::IndexPlan(const std::shared_ptr<Map>& p_map) const
{
    const auto found = _planIndexes.find(p_map);
    // SetIndexPlan may have stored an index under a null map, so finding an entry isn't enough to
    // use p_map below.
    if (!p_map || found == _planIndexes.end())
        return 0;
    // With three plans, a stored 2 is returned and a stored 3 gives 0. The stored number itself
    // stays, and counts again once there are enough plans.
    return found->second >= 0 && found->second < std::ssize(GetZerkavon(p_map->m_nameKey)->m_plans) ? found->second : 0;
}

int User::IndexPlanSelected() const
{
    return IndexPlan(Session::MapCurrent());
}

void User::SetIndexPlanSelected(int p_index)
{
    SetIndexPlan(Session::MapCurrent(), p_index);
}

void User::SetIndexPlan(const std::shared_ptr<Map>& p_map, int p_index)
{
    // Stored without a check of its range, which IndexPlan does on each reading.
    _planIndexes[p_map] = p_index;
}

std::shared_ptr<Zerkavon> User::GetZerkavon(const std::string& p_mapName)
{
    const std::shared_ptr<Zerkavon> plans = FindZerkavon(p_mapName);
    // The new set isn't entered in m_plans, so a plan added to it would be lost with it. AddPlan
    // uses FindZerkavon for that reason.
    return plans ? plans : std::make_shared<Zerkavon>(p_mapName);
}

std::shared_ptr<Army> User::GetPlan(const std::string& p_mapName, int p_index)
{
    // Holds the set for the whole method, because a newly made one has no other owner while
    // `plans` refers to it.
    const std::shared_ptr<Zerkavon> zerkavon = GetZerkavon(p_mapName);
    const auto& plans = zerkavon->m_plans;
    if (plans.empty())
        return nullptr;
    return p_index >= 0 && p_index < std::ssize(plans) ? plans[static_cast<std::size_t>(p_index)] : plans.front();
}

void User::UpdatePlanIndex(const std::string& p_mapName)
{
    const std::shared_ptr<Zerkavon> zerkavon = GetZerkavon(p_mapName);
    int index = 0;
    // The counter advances for each plan, also for those whose number is right. After the middle
    // one of three is removed, the numbers 0 and 2 become 0 and 1, and only the second plan is
    // changed.
    for (const std::shared_ptr<Army>& plan : zerkavon->m_plans)
        if (const int number = index++; plan->m_index != number)
        {
            plan->m_index = number;
            if (!plan->m_id.empty() || plan->NeedsSave()) // else the server doesn't have the plan yet
                plan->MarkChanged();                      // the replays of attacks name the plan by this number
        }
}

void User::AddPlan(const std::shared_ptr<Army>& p_army)
{
    if (!p_army || !p_army->m_map)
        return;
    std::shared_ptr<Zerkavon> plans = FindZerkavon(p_army->m_map->m_nameKey);
    if (!plans)
        plans = Session::UserCurrent()->m_plans.emplace_back(std::make_shared<Zerkavon>(p_army->m_map->m_nameKey));
    plans->m_plans.push_back(p_army);
}

// --- Unlocked by progress ---

void User::ParseUnlocks(const Value& p_unlocks)
{
    // The features are replaced as a whole, so an answer without them leaves none. Units are only
    // added, and the number of turtles stays when it is missing.
    _optionsUnlocked.clear();
    for (const Value& nameKey : p_unlocks["units"].Items())
        UnlockUnit(Session::FindUnit(nameKey.AsText()));
    _nbTurtleUnlocked = Reading::TryInteger(p_unlocks, "turtles").value_or(_nbTurtleUnlocked);
    for (const Value& option : p_unlocks["features"].Items())
        _optionsUnlocked.push_back(option.ToText());
    // Added to those already known. Each entry stands for one more building of its kind.
    for (const Value& building : p_unlocks["buildings"].Items())
        _buildingsUnlocked.push_back(building.ToText());
}

bool User::UnlockUnit(const std::shared_ptr<UnitData>& p_unit)
{
    // Accepts null, so callers can pass the result of a search directly. True means that the unit
    // is new in the list.
    if (!p_unit || IsUnlocked(p_unit))
        return false;
    m_unlockedUnits.push_back(p_unit);
    return true;
}

bool User::IsUnlocked(const std::shared_ptr<UnitData>& p_unit) const
{
    return std::ranges::find(m_unlockedUnits, p_unit) != m_unlockedUnits.end();
}

int User::NbTurtleUnlocked() const
{
    // With a maximum of 4, a stored 5 gives 4 and a stored 0 gives 1. The inner max keeps the
    // upper bound from falling below the lower one, which std::clamp doesn't allow.
    return std::clamp(_nbTurtleUnlocked, 1, std::max(GlobalDataManager::Data().m_maxNbSquad, 1));
}

bool User::BuildingIsUnlocked(const std::string& p_name, int p_index)
{
    const std::string name = Lowered(p_name);
    const auto count = std::ranges::count_if(Session::UserCurrent()->_buildingsUnlocked,
                                             [&](const std::string& p_each) { return Lowered(p_each).find(name) != std::string::npos; });
    // An index of 2 needs three entries that contain the name, in any case of letters. A negative
    // index counts as 0.
    return count > std::max(p_index, 0);
}

// --- The guild ---

bool User::HasGuildPermissions(GuildPermissions p_permissions) const
{
    const int asked = static_cast<int>(p_permissions);
    // All the bits asked for must be set, not just one of them. The same rank is compared as an
    // ordered number in CanManageMember.
    return (static_cast<int>(_guildPermissionRank) & asked) == asked;
}

bool User::CanAccessGuildSettings() const
{
    return _guild && HasGuildPermissions(GuildPermissions::Settings);
}

bool User::CanManageMember(const GuildMember& p_member, GuildPermissions p_permissions) const
{
    // Only members of a lower rank can be promoted. The other changes also work on members of the same rank.
    const bool outranks = HasAny(p_permissions, GuildPermissions::Promote) ? p_member.PermissionRank() < _guildPermissionRank
                                                                           : p_member.PermissionRank() <= _guildPermissionRank;
    // Rank alone isn't enough: the player can't manage their own entry, must hold the permission,
    // and the member must be open to that change.
    return outranks && p_member.ID() != AuthenticationSystem::UserID() && HasGuildPermissions(p_permissions) &&
           p_member.CanBeAffectedBy(p_permissions);
}

// --- Upgrades whose end the player hasn't seen yet ---

void User::AddAnimationUpgradeData(const std::string& p_name, int p_upgradeEnd)
{
    // Nothing is recorded during the tutorial.
    if (_tutoState != TutorialState::Done)
        return;
    const auto known = std::ranges::find(_upgradeEnds, p_name, &UpgradeEnds::value_type::first);
    if (known == _upgradeEnds.end())
        _upgradeEnds.emplace_back(p_name, p_upgradeEnd);
    else if (std::exchange(known->second, p_upgradeEnd) == p_upgradeEnd)
        return;
    SaveUserPref();
}

void User::RemoveAnimationUpgrade(const std::string& p_name)
{
    if (std::erase_if(_upgradeEnds, [&](const auto& p_each) { return p_each.first == p_name; }) > 0)
        SaveUserPref();
}

void User::RemoveAllAnimationUpgrade()
{
    _upgradeEnds.clear();
    SaveUserPref();
}

void User::RemoveComingAnimationUpgrades()
{
    // At a time of 100, an end of 100 stays and 101 goes. What remains is just what
    // ShouldTriggerAnimationUpgrade accepts at that moment.
    std::erase_if(_upgradeEnds, [now = Quorvel::Utils::Timestamp(true)](const auto& p_each) { return p_each.second > now; });
    SaveUserPref();
}

bool User::ShouldTriggerAnimationUpgrade(const std::string& p_name) const
{
    const auto known = std::ranges::find(_upgradeEnds, p_name, &UpgradeEnds::value_type::first);
    return known != _upgradeEnds.end() && Quorvel::Utils::Timestamp(true) >= known->second;
}

bool User::ShouldTriggerUnitAnimationUpgrade(const std::string& p_name, std::shared_ptr<UnitData>& p_unitData) const
{
    // Cleared first, so that the caller doesn't keep a unit from an earlier call when nothing is
    // due.
    p_unitData = nullptr;
    const int now = Quorvel::Utils::Timestamp(true);
    // The first due mark with a known unit wins; one whose unit isn't found doesn't end the
    // search. The rest of the mark after p_name is the unit's key, so "up_unit.dwarf.name" with
    // "up_" looks for "unit.dwarf.name".
    for (const auto& [mark, end] : _upgradeEnds)
        if (mark.starts_with(p_name) && now >= end && !p_unitData)
            p_unitData = Session::FindUnit(mark.substr(p_name.size())); // null for a unit that only an older version had
    return p_unitData != nullptr;
}
