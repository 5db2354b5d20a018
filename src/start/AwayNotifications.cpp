// The notifications that the device shows while the player is away.
#include "army/Army.h"
#include "army/Squad.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "core/language/LanguageManager.h"
#include "core/storage/PathManager.h"
#include "core/util/Utils.h"
#include "engine/platform/LocalNotifications.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/League.h"
#include "start/AutoLogout.h"

using Quorvel::LanguageManager;

namespace
{
constexpr double kShortest = 5; ///< seconds; upgrades that end within them get no notification

/// Does nothing when `p_delay` is below one second.
void Schedule(const char* p_key, const LanguageManager::Placeholders& p_values, double p_delay)
{
    // A moment that has already passed gives a negative delay, such as the end of a league that is
    // over, and is dropped here, too.
    if (p_delay < 1)
        return;
    const std::string text = LanguageManager::GetStringForKey(p_key, p_values);
    LocalNotifications& device = LocalNotifications::Current();
    // The cast drops the fraction, so 90.7 seconds become 90.
    device.Schedule({device.NewId(), "Zerkavons", text, static_cast<int>(p_delay), Color{232 / 255.0f, 68 / 255.0f, 7 / 255.0f, 1}});
}

/// The player's tier; null when there is none.
std::shared_ptr<LeagueReward> Tier()
{
    return Session::LeagueCurrent() ? Session::LeagueCurrent()->Data() : nullptr;
}

/// Announces the first building whose upgrade has more than kShortest seconds left; false when there is none.
template <class Building>
bool ScheduleFirst(const std::vector<std::shared_ptr<Building>>& p_buildings)
{
    // The order of the list decides, not the time left: with 3, 400 and 90 seconds left, the first
    // is too close to its end, and the second is announced. Without a next evolution there would
    // be no level to put in the text.
    for (const auto& building : p_buildings)
    {
        const auto next = building->EvolutionNext();
        if (building->BuldingTimeLeft() <= kShortest || !next)
            continue;
        Schedule("upgrade.building.finished", {{"[BUILDING_NAME]", building->GetName()}, {"[L]", std::to_string(next->m_upgrade.m_level)}},
                 building->BuldingTimeLeft());
        return true;
    }
    return false;
}
} // namespace

void AutoLogout::CheckLocalNotification()
{
    if (!_instance || !PathManager::IsInitialized())
        return;
    // Clearing first keeps a repeated call from scheduling the same notifications twice.
    ClearNotifications();
    _instance->AddNotification();
}

void AutoLogout::ClearNotifications()
{
    LocalNotifications::Current().CancelAll();
    LocalNotifications::Current().RemoveShown();
}

void AutoLogout::AddNotification() const
{
    // Before the end of the tutorial nothing is scheduled, and SaveLocalData isn't reached either.
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    LocalNotificationTroops();
    LocalNotificationLeague();
    LocalNotificationReminder();
    SaveLocalData();
    LocalNotificationUnitUpgrade();
    LocalNotificationBuildingUpgrade();
}

// The squads count as filling side by side, so the message waits for the slowest one. With 40 and
// 300 seconds missing, it comes after 300; with 60 or less, or without squads, there is none.
void AutoLogout::LocalNotificationTroops()
{
    constexpr double kWorthTelling = 60;
    const User& user = *Session::UserCurrent();
    const auto tier = Tier();
    if (!tier || user.m_camps.empty() || !user.ActiveArmy())
        return;
    double longest = 0;
    for (const std::shared_ptr<Squad>& squad : user.ActiveArmy()->m_squads)
        longest = std::max(longest, squad->m_timeMaxCumulated - squad->m_timeCumulated);
    if (longest > kWorthTelling)
        Schedule("localnotification.troops", {{"[LEAGUE]", tier->NameLocalized()}}, longest);
}

void AutoLogout::LocalNotificationLeague()
{
    if (const auto tier = Tier())
        Schedule("localnotification.league.end", {{"[LEAGUE]", tier->NameLocalized()}},
                 Session::LeagueCurrent()->LeagueEnd() - Quorvel::Utils::Timestamp(true));
}

void AutoLogout::LocalNotificationReminder()
{
    if (!Tier())
        return;
    // Both delays count from now, so a later CheckLocalNotification, which clears first, pushes
    // the reminders back.
    Schedule("localnotification.reminder1", {}, SettingsContent::FirstReminder());
    Schedule("localnotification.reminder2", {}, SettingsContent::SecondReminder());
}

void AutoLogout::LocalNotificationUnitUpgrade()
{
    // Unlike the buildings, units get one notification per running upgrade.
    for (const std::shared_ptr<UnitEvolution>& training : UnitEvolutionsContainer::GetUpgradingEvolution(true, true))
    {
        const std::shared_ptr<UnitData>& unit = training->UnitData();
        const double left = training->UpgradeTimeLeft();
        if (left <= kShortest)
            continue;
        // The unit keeps its old level during the upgrade, so the text names the next one: 4 for a
        // unit at level 3.
        const std::string level = std::to_string(UnitEvolutionsContainer::GetUnitLevel(unit) + 1);
        if (unit->m_isHero)
            Schedule("upgrade.hero.finished", {{"[L]", level}, {"[HERO_NAME]", unit->LocalizedName()}}, left);
        else
            Schedule("upgrade.troop.finished", {{"[L]", level}, {"[TROOPS_NAME]", unit->LocalizedNamePlural()}}, left);
    }
}

// At most one building is announced. A later list is tried only when the earlier ones had nothing
// to announce: storages, then mines, then camps.
void AutoLogout::LocalNotificationBuildingUpgrade()
{
    const User& user = *Session::UserCurrent();
    if (!ScheduleFirst(user.m_storages) && !ScheduleFirst(user.m_mines))
        ScheduleFirst(user.m_camps);
}
