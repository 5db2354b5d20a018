/*
 * Pairs names with functions that each bring the game into a fitting state and open one window in
 * it. A caller picks an entry from one of the tables and runs it while a world and a signed-in
 * user exist, because the openers work on the current session and world. Shared helpers open the
 * templates, make up results and messages, and change the user's data. Many of these changes
 * outlast the window, such as trophies, unlocked options, replays and the guild, so an example can
 * affect those that run after it in the same session.
 */
#pragma once
// Windows of the game, each with the code that opens it, for tests, pictures and benchmarks.
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolution.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/card/UnitDataDisplay.h"
#include "army/editor/EditSquadSystem.h"
#include "army/shop/BuySystem.h"
#include "army/shop/BuyUnit.h"
#include "army/training/PopupAccelerateHero.h"
#include "army/upgrade/HeroUpgrade.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "base/popup/PopupAccelerateBuilding.h"
#include "base/popup/PopupConfirmSpendPremium.h"
#include "base/popup/PopupMissingResources.h"
#include "base/popup/UnitInfoDisplay.h"
#include "battle/display/BattleResultDisplay.h"
#include "battle/display/PowerReminder.h"
#include "battle/flow/BattleResult.h"
#include "core/language/LanguageManager.h"
#include "core/list/CellSelectionEvent.h"
#include "core/list/TabManager.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/Json.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "plan/log/DefenseLogCell.h"
#include "plan/log/Report.h"
#include "plan/replay/Replay.h"
#include "presentation/input/ElementInteraction.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "presentation/popup/PopupSystem.h"
#include "presentation/popup/PopupTexts.h"
#include "services/SupportDeskManager.h"
#include "services/UpdateCheckDisplay.h"
#include "services/shop/ItemShopSystem.h"
#include "services/store/InAppStoreSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/settings/GameSettings.h"
#include "social/Guild.h"
#include "social/GuildApplyListContainer.h"
#include "social/League.h"
#include "social/LeagueResult.h"
#include "social/WorldRankingResult.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/GameChat.h"
#include "social/guild/GuildMenuDisplay.h"
#include "social/league/LeagueChangeDisplay.h"
#include "social/league/LeaguePreviousRankingDisplay.h"
#include "social/league/LeagueResultDisplay.h"
#include "social/profile/UserProfileDisplay.h"
#include "social/ranking/WorldRankingResultDisplay.h"
#include "start/account/ChangeAccount.h"
#include "start/account/LinkDeviceConfirmPopup.h"
#include "start/account/LinkDeviceDisplay.h"
#include "world/CampaignStage.h"
#include "world/NewObject.h"
#include "world/Outpost.h"
#include "world/PVEStage.h"
#include "world/StagesContainer.h"
#include "world/attack/ConfirmBattle.h"
#include "world/attack/ConfirmBattleDisplay.h"
#include "world/outpost/ConfirmOpenOutpost.h"
#include "world/outpost/OutpostShieldDisplay.h"
#include "world/outpost/PlayerDetailsDisplay.h"

#include <fmt/format.h>
#include <vector>

namespace PopupExamples
{
using Quorvel::LanguageManager;

// The opener is a plain function pointer, so a lambda in the tables can't capture anything. It has
// to fetch the units, mines or user it needs from the session at the moment it runs.
struct Example
{
    const char* m_name;
    void (*m_open)();
};

// The popup is dereferenced at once, so p_template has to name a template that exists. The popup
// is already shown when the caller gets it.
inline SceneObject& Open(const char* p_template)
{
    return *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate(p_template), BlurMode::Normal, false, true);
}
// T may sit on the popup or deeper in its tree, but it has to be there, as the result is
// dereferenced unasked. Data that a caller sets through the component reaches a window that is
// already open.
template <typename T>
T& OpenWith(const char* p_template)
{
    return *Open(p_template).GetComponentInChildren<T>(true);
}
// Runs the building's click handler directly instead of sending a touch, so it doesn't matter
// whether the camera shows the building. The scene with the building must be loaded, since the
// building is looked up by its path.
inline void Tap(const char* p_building)
{
    World::Current().Find(p_building)->GetComponent<ElementInteraction>()->m_onClick.Run();
}
// The index counts within the lines of this unit: 0 is the first one, and the default. The unit
// must have more than p_index lines.
inline std::shared_ptr<UnitEvolution> Line(const char* p_unit, std::size_t p_index = 0)
{
    return UnitEvolutionsContainer::GetEvolutions(Session::FindUnit(p_unit)).at(p_index);
}

/// Starts an upgrade of the first mine, for the windows that offer to finish it.
inline std::shared_ptr<Mine> GrowingMine()
{
    const auto mine = Session::UserCurrent()->m_mines.at(0);
    if (mine->InConstruction())
        mine->CancelBuild(); // the upgrade starts over, with its full time left
    mine->BuildNextLevel();
    return mine;
}
// Gives the windows about a busy trainer something to finish. One example pairs this line with the
// same hero's next line, at index 1, and another with the first line of a different hero.
inline std::shared_ptr<UnitEvolution> LineInTraining()
{
    const auto line = Line("unit.dwarf.name");
    line->SetCompletedAt(Quorvel::Utils::Timestamp(true) + 90); // so late that it doesn't end while a window shows it
    return line;
}

/// The result of a good season, with long numbers. The player gets the trophies and loses all unlocked options.
inline std::shared_ptr<LeagueResult> SeasonEnd()
{
    // The name goes into the second row of the leaderboard below, which makes this row the
    // player's own. Its score of 245 is the same as previous_season_score, so the table and the
    // summary agree.
    const std::string& nick = Session::UserCurrent()->NickName();
    Session::UserCurrent()->OptionsUnlocked().clear();
    // The same number as the trophies in the result below, so that the user and the result don't
    // contradict each other.
    Session::UserCurrent()->SetTrophies(1320);
    return std::make_shared<LeagueResult>(
        Value::Of({{"promotion", true},
                   {"rank", 12},
                   {"previous_league_name_key", "silver"},
                   {"new_league_name_key", "gold"},
                   {"unharvested_money", Value::Of({{"Freemium1", 12500}, {"Freemium2", 3400}, {"Freemium3", 1250}})},
                   {"trophies", 1320},
                   {"trophy_bonus", 10},
                   {"previous_season_score", 245},
                   {"previous_season_reward", Value::Of({{"Premium", 50}, {"Freemium1", 16000}})},
                   {"lost_season_reward", Value::Of({{"Freemium1", 300}})},
                   {"leaderboard", Value::List{Value::Of({{"nick", "The Hermit of Gull Rock"}, {"score", 1250}}),
                                               Value::Of({{"nick", nick}, {"score", 245}})}}}));
}

// The rank of 10 lies within the top size of 100, so the data fit a player who gets the top
// reward. Unlike SeasonEnd, this leaves the user's own data as they are.
inline std::shared_ptr<WorldRankingResult> WorldRankingEnd()
{
    return std::make_shared<WorldRankingResult>(Value::Of({{"rank", 10},
                                                           {"trophies", 3500},
                                                           {"previous_ranking_trophies", 14200},
                                                           {"imperial_trophies", 23400},
                                                           {"diff_imperial_trophies", 10700},
                                                           {"previous_ranking_top_reward", Value::Of({{"Premium", 150}})},
                                                           {"previous_ranking_top_size", 100}}));
}

/// Leaves the player two squads whose troops are all lost.
inline void LoseTroops()
{
    const auto army = Session::UserCurrent()->ActiveArmy();
    const auto troop = Session::FindUnit("unit.peasant.name");
    // Removes the squads that the army already has, so that the indexes 0 and 1 are free for the
    // two new ones.
    army->Clear();
    for (const auto& [index, hero] : {std::pair(0, "unit.dwarf.name"), std::pair(1, "unit.sculptor.name")})
    {
        const auto squad = army->AddSquad(TeamPlayer::Active, index);
        squad->m_hero = Session::FindUnit(hero);
        squad->SetUnitType(troop);
    }
    // Both squads use the same troop, so emptying this single stock takes the troops from both.
    // The squads themselves keep their heroes and their unit type.
    Roster::GetStock(troop)->SetNumber(0);
}

/// Opens a popup as the world map does beside a marker.
inline SceneObject& OpenBeside(const char* p_template)
{
    // The popup hangs below a canvas of its own, and it is the canvas that the popup system shows.
    // The caller gets the popup instead, because the components to fill are on it.
    SceneObject& screen = Instantiate(*Assets::LoadTemplate("ui/Canvas"));
    SceneObject& popup = Instantiate(*Assets::LoadTemplate(p_template), &screen);
    popup.GetComponent<RectTransform>()->SetAnchoredPosition({0, -220});
    PopupSystem::ShowPopup(&screen, BlurMode::Normal, true, false);
    return popup;
}
/// Opens the question before a battle, for a player at this stage of the campaign.
inline void AskForBattle(std::shared_ptr<IBattle> p_battle, int p_currentStage, bool p_canAttack = true)
{
    // The stage decides how a battle is offered, so it is set before the window learns of the
    // battle. The table uses this: stage 7 is asked for once by a player at stage 7 and once by a
    // player at stage 2, and the same outpost at stages 19 and 2.
    Session::SetCampaignCurrent(CampaignStage::CampaignStageForIndex(p_currentStage));
    const SceneObject& popup = OpenBeside("UIPopupConfirmBattle");
    // Two components on the same popup need the battle, and each is told separately. Only the
    // display also learns whether the player can attack now.
    popup.GetComponent<ConfirmBattle>()->SetBattle("", p_battle);
    popup.GetComponent<ConfirmBattleDisplay>()->SetBattle(p_battle, p_canAttack);
}
inline std::shared_ptr<IBattle> RichOutpost()
{
    // Replaces the whole set of options instead of adding to it, so whatever an earlier example
    // unlocked is gone.
    Session::UserCurrent()->OptionsUnlocked() = {"editplans"};
    OutpostState state{.m_nameKey = "MapPass", .m_ownerName = "Bartholomew the Brave"};
    state.m_battleTax = Price(CurrencyType::Freemium1, 12500);
    // A price starts with one currency, and others are added to it. The tax thus asks for 12500 of
    // the first and 8800 of the second.
    state.m_battleTax.AddPrice({CurrencyType::Freemium2, 8800});
    return std::make_shared<Outpost>(state);
}
/// Gives the outposts to a rival, and returns the rival's entry for the league.
inline std::shared_ptr<LeagueEntry> Conqueror()
{
    const std::string name = "Bartholomew the Brave";
    // The known outposts are replaced, not extended, so that these five maps are the whole list.
    // They bear the same owner's name as the league entry made below, which is what ties the two
    // together.
    StagesContainer::Outposts().clear();
    for (const char* const map : {"MapMeadow", "MapFord", "MapQuarry", "MapMarsh", "MapPass"})
        StagesContainer::Outposts().push_back(std::make_shared<Outpost>(OutpostState{.m_nameKey = map, .m_ownerName = name}));
    const auto entry = std::make_shared<LeagueEntry>(Session::LeagueCurrent(), "", name, 12345);
    entry->SetRank(100);
    return entry;
}

/// Fills the defence log with a raid, a failed conquest, a challenge and the end of a season.
inline void FillDefenseLog()
{
    // Replays and events are kept apart, so both are cleared. The log then holds three replays and
    // one event, however often it is filled.
    Session::ClearReplays();
    Session::ClearEventLogs();
    // The result is told from the side of the passive user, who is the player here. The raid is
    // therefore a loss that costs 15 points, the conquest a win that brings 25, and the practice
    // challenge a win without points. All three happened 7500 seconds ago, which is two hours and
    // five minutes.
    const auto add = [](const char* p_id, const char* p_type, bool p_isWin, int p_leaguePoints)
    {
        Session::AddReplay(std::make_shared<Replay>(Value::Of({{"id", p_id},
                                                               {"map_name_key", "MapMeadow"},
                                                               {"created_at", Quorvel::Utils::Timestamp(true) - 7500},
                                                               {"passive_user_is_victorious", p_isWin},
                                                               {"active_user", "Bartholomew the Brave"},
                                                               {"url", ""},
                                                               {"game_type", p_type},
                                                               {"passive_user_league_points", p_leaguePoints},
                                                               {"passive_user_loot", Price(CurrencyType::Freemium1, 12500).JSON()}})));
    };
    add("raid", "raid:pvp", false, -15);
    add("held", "conquest:pvp", true, 25);
    add("challenge", "raid:practice", true, 0);
    // 90,000 seconds are 25 hours, so the season's end is older than the three replays and more
    // than a day back.
    Session::AddEventLog(EventLog::CreateEventLog(Value::Of(
        {{"event_type", "league_end"},
         {"updated_at", Quorvel::Utils::Timestamp(true) - 90'000},
         {"data", Value::Of({{"season_result", Value::Of({{"rank", 3}, {"previous_league_name_key", "wood"}, {"trophies", 320}})}})}})));
}

inline const std::vector<Example>& All()
{
    // Built at the first call and kept until the program ends, so callers may hold on to the
    // reference and its entries. Building the table opens nothing.
    static const std::vector<Example> examples{
        {"mine",
         []
         {
             if (const auto mine = Session::UserCurrent()->m_mines.at(0); mine->CanHarvest())
                 mine->Harvest(); // else the tap below harvests
             Tap("Buildings/GoldMine");
         }},
        {"storage", [] { Tap("Buildings/Treasury"); }},
        {"camp", [] { Tap("Buildings/PeasantCamp"); }},
        {"tent", [] { Tap("Buildings/HeroTent"); }},
        {"hero-training",
         []
         {
             Session::UserCurrent()->UnlockUnit(Session::FindUnit("unit.guard.name")); // the guards' camp is still to be built
             HeroUpgrade::ShowHeroUpgradePopup(Session::FindUnit("unit.dwarf.name"));
         }},
        {"hero-training-late",
         []
         {
             const auto hero = Session::FindUnit("unit.sculptor.name");
             Session::UserCurrent()->SetMasterLockLevel(6);
             Value lessons = Value::NewList();
             // A completion time of 1 lies long before the present, so both lessons count as
             // finished. They have to be parsed before the window opens, as it is to show a hero
             // who is already far in his training.
             for (const char* const lesson : {"strength_9", "leadership_peasant_5"})
                 lessons.Add(Value::Of({{"name_key", lesson}, {"completed_at", 1}}));
             UnitEvolutionsContainer::ParseUnitEvolutions(hero, lessons);
             HeroUpgrade::ShowHeroUpgradePopup(hero);
         }},
        {"hero",
         [] { OpenWith<UnitDataDisplay>("UIPopupInfoHero").SetUnitData(Session::FindUnit("unit.bluemagician.name"), true, false); }},
        {"hero-shop",
         []
         {
             Session::SetCampaignCurrent(CampaignStage::CampaignStageForIndex(5)); // the shop then opens with its first lesson
             BuySystem::OpenBuyHero();
         }},
        {"recruit", [] { BuyUnit::Open(Assets::LoadTemplate("UIPopupInfoHero"), Session::FindUnit("unit.fireadept.name")); }},
        {"recruit-locked", [] { BuyUnit::Open(Assets::LoadTemplate("UIPopupInfoHero"), Session::FindUnit("unit.bluemagician.name")); }},
        {"forge", [] { Open("UIPopupForgeCamp"); }},
        {"troop-training",
         []
         {
             Open("UIPopupForgeCamp");
             // Stands in for the player's choice of the peasant's first line in the list. The
             // forge is opened before it, so that there is a window to take the choice.
             NotificationSystem::Publish(CellSelectionEvent(Line("unit.peasant.name"), ""));
         }},
        {"item-shop", &ItemShopSystem::OpenItemShop},
        {"troop",
         []
         {
             const auto unit = Session::FindUnit("unit.horseman.name");
             // Two separate components of this window describe the troop, and each has to be given
             // the unit.
             SceneObject& popup = Open("UIPopupInfoUnit");
             popup.GetComponentInChildren<UnitDataDisplay>(true)->SetUnitData(unit, true, false);
             popup.GetComponentInChildren<UnitInfoDisplay>(true)->SetData(unit, nullptr);
         }},
        {"squad-hero", [] { EditSquadSystem::NewSquad(TeamPlayer::Active, {}, 2); }},
        {"squad-troop", [] { EditSquadSystem::EditSquad(Session::UserCurrent()->ActiveArmy()->GetSquad(0)); }},
        {"missing-resources",
         []
         {
             // One price with three currencies, so the window has to deal with 125000, 88000 and
             // 64000 at the same time.
             Price price(CurrencyType::Freemium1, 125000);
             price.AddPrice({CurrencyType::Freemium2, 88000});
             price.AddPrice({CurrencyType::Freemium3, 64000});
             OpenWith<PopupMissingResources>("UIPopupBuyMissingResources")
                 .UpdateMissingResources(price, MissingResourcesType::Building, nullptr);
         }},
        {"finish-other-building",
         []
         {
             // The window is opened before GrowingMine() starts the upgrade, because C++ evaluates
             // the object of a call before its arguments. The mine is the building at work, and
             // the first storage is the one that has to wait for it.
             OpenWith<PopupAccelerateBuilding>("UIPopupAccelerateOtherBuilding")
                 .UpdateFor(GrowingMine(), Session::UserCurrent()->m_storages.at(0));
         }},
        {"finish-other-training",
         [] { OpenWith<PopupAccelerateHero>("UIPopupAccelerateOtherHero").UpdateFor(LineInTraining(), Line("unit.dwarf.name", 1), true); }},
        {"second-training",
         [] {
             // Here the two lines belong to different heroes: the one in training to the dwarf,
             // the wanted one to the sculptor.
             OpenWith<PopupAccelerateHero>("UIPopupAccelerateOrBuyFeature").UpdateForFeature(LineInTraining(), Line("unit.sculptor.name"));
         }},
        {"confirm-premium",
         []
         {
             PopupConfirmSpendPremium::Create()->UpdateWith(1234, LanguageManager::GetStringForKey("common.accUpgrade.title"),
                                                            LanguageManager::GetStringForKey("common.accUpgrade.content"), "");
         }},
        {"refill",
         []
         {
             // The losses come first, as the window would otherwise have nothing to refill.
             LoseTroops();
             Open("UIPopupRefillTroops");
         }},
        {"shop",
         []
         {
             // The store's titles stay in the language in which they were requested, and can be requested again only after some seconds.
             Clock& clock = World::Current().GetClock();
             // The clock isn't set back afterwards, so each run of this example leaves it 11
             // seconds further ahead.
             clock.SetDeviceDate(clock.DeviceDate() + 11);
             InAppStoreSystem::RefreshProductList();
             Open("UIPopupInApp");
         }},
        {"shop-closed",
         []
         {
             // Takes the products out and leaves an empty list while the window opens. They are
             // put back right after, so that later examples find the store as it was.
             const auto products = std::exchange(Quorvel::InAppManager::ProductList, {});
             Open("UIPopupInApp");
             Quorvel::InAppManager::ProductList = products;
         }},
        {"test-store", [] { InAppStoreSystem::BuyProduct("crystals_4"); }},
        {"exit", [] { Open("UIPopupExit"); }},
        {"settings",
         []
         {
             Session::UserCurrent()->SetNickName("Wilhelmina the Wide");
             Open("UIPopupSettings");
         }},
        {"rename",
         []
         {
             auto& settings = OpenWith<GameSettings>("UIPopupSettings");
             // Written straight into the field, as if the player had typed it, before the change
             // is confirmed.
             settings.m_inputField->m_text = "Wilhelmina";
             settings.ConfirmChange();
         }},
        {"language", [] { Open("UIPopupLanguage"); }},
        {"credits", [] { Open("UIPopupCredits"); }},
        {"flee",
         []
         {
             const std::string text = LanguageManager::GetStringForKey("battleflee.textNoDefeat");
             OpenWith<PopupTexts>("UIPopupConfirmFlee").m_text->m_text = text;
         }},
        {"league", [] { Open("UIPopupLeague"); }},
        {"season-end", [] { OpenWith<LeagueResultDisplay>("UIPopupLeagueResult").SetLeagueResult(SeasonEnd()); }},
        {"season-unlock",
         []
         {
             auto& display = OpenWith<LeagueResultDisplay>("UIPopupLeagueResult");
             // Detached before the result arrives, so that the display has no such animation to
             // run and Validate can follow in the same frame.
             display.m_oldLeaguePointsNumberAnim = nullptr;
             // SeasonEnd() also clears the player's unlocked options, so there is something left
             // to unlock when the result is confirmed.
             display.SetLeagueResult(SeasonEnd());
             display.Validate();
         }},
        {"season-table", [] { OpenWith<LeaguePreviousRankingDisplay>("UIPopupLeagueLast").SetLeagueResult(SeasonEnd()); }},
        {"world-ranking", [] { Open("UIPopupWorldRanking"); }},
        {"world-ranking-profile",
         []
         {
             Open("UIPopupWorldRanking").GetComponent<TabManager>()->SelectPanel(1); // the window does this only after its first frame
             UserProfileDisplay::ShowProfile("neighbour:Sir Godric the Patient", "Sir Godric", false, "UIPopupUserProfile");
         }},
        {"world-ranking-last", [] { OpenWith<LeaguePreviousRankingDisplay>("UIPopupWorldRanking").SetLastWorldRanking("1", false); }},
        {"world-ranking-end",
         [] { OpenWith<WorldRankingResultDisplay>("UIPopupWorldRankingResult").SetWorldRankingResult(WorldRankingEnd()); }},
        {"promotion", [] { OpenWith<LeagueChangeDisplay>("UIPopupLeagueChange").SetLeagueResult(SeasonEnd()); }},
        {"attack-stage",
         []
         {
             const auto stage = CampaignStage::CampaignStageForIndex(7);
             // The stage borrows the reward of stage 2, and does so before the question opens, so
             // that the window is filled with the borrowed one.
             stage->SetReward(CampaignStage::CampaignStageForIndex(2)->GetReward());
             AskForBattle(stage, 7);
         }},
        {"attack-too-weak", [] { AskForBattle(CampaignStage::CampaignStageForIndex(19), 19); }},
        {"attack-boss", [] { AskForBattle(CampaignStage::CampaignStageForIndex(16), 2); }},
        {"attack-announced", [] { AskForBattle(CampaignStage::CampaignStageForIndex(7), 2); }},
        {"attack-robbers", [] { AskForBattle(StagesContainer::PVEStages().at(1), 2); }},
        {"attack-outpost", [] { AskForBattle(RichOutpost(), 19); }},
        {"attack-later", [] { AskForBattle(RichOutpost(), 19, false); }},
        {"attack-locked", [] { AskForBattle(RichOutpost(), 2); }},
        {"outpost",
         []
         {
             // Marked as the player's own and without an owner's name, unlike the outposts of the
             // rival in the other examples.
             const auto outpost = std::make_shared<Outpost>(OutpostState{.m_nameKey = "MapQuarry", .m_ownedByMe = true});
             OpenBeside("worldmap/ConfirmOpenOutpost").GetComponent<ConfirmOpenOutpost>()->SetOutpost(outpost);
         }},
        {"outpost-shield",
         []
         {
             OutpostState state{.m_nameKey = "MapPass", .m_ownerName = "Bartholomew the Brave"};
             // The shield ends 1000 seconds from now, so the window opens with a little more than
             // 16 minutes left on it.
             state.m_protectedUntil = Quorvel::Utils::Timestamp(true) + 1000;
             OpenBeside("worldmap/ShieldInfo").GetComponent<OutpostShieldDisplay>()->SetOutpost(std::make_shared<Outpost>(state));
         }},
        {"player", [] { OpenBeside("worldmap/PlayerDetails").GetComponent<PlayerDetailsDisplay>()->SetPlayer(Conqueror()); }},
        {"own-camp", [] { OpenBeside("worldmap/PlayerDetails").GetComponent<PlayerDetailsDisplay>()->SetPlayer(nullptr); }},
        {"no-army", [] { Open("UIPopupNeedActiveArmy"); }},
        {"mission-reward", [] { Open("UIPopupMissionReward"); }},
        {"mission-reward-full",
         []
         {
             // Fills this currency to its maximum first, so that a reward in it finds no room.
             // This is the only difference from the example before.
             Session::UserCurrent()->Bank().Set(CurrencyType::Freemium1, BankAccount::GetMax(CurrencyType::Freemium1), true);
             Open("UIPopupMissionReward");
         }},
        {"news",
         []
         {
             const auto news = std::make_shared<NewObject>();
             news->m_title = "The autumn fair begins on Saturday";
             news->m_description =
                 "Merchants from all leagues meet at the ford. Whoever wins five raids until Monday gets a lantern for his camp.";
             news->m_iconName = "unit.priestess.name";
             news->m_buttonName = "Read more";
             news->m_buttonLink = "https://fernhold.example/fair";
             // 100,000 seconds are almost 28 hours, so the news is more than one day old but less
             // than two.
             news->m_publishedTime = Quorvel::Utils::Timestamp(true) - 100'000;
             // News from earlier runs is removed, so the list doesn't grow each time. The same
             // item is then passed twice, to give the window more than a single entry.
             Session::ClearNews();
             Session::AddNew(news);
             Session::AddNew(news);
             Open("UIPopupNews");
         }},
        {"defense-log",
         []
         {
             FillDefenseLog();
             Open("UIPopupDefenseLogs");
         }},
        {"defense-log-menu",
         []
         {
             FillDefenseLog();
             Session::UserCurrent()->SetTutoState(TutorialState::Done); // else there is no menu
             Session::UserCurrent()->OptionsUnlocked() = {"editplans"};
             const SceneObject& log = Open("UIPopupDefenseLogs");
             for (int i = 0; i < 2; ++i)
                 World::Current().Frame(0); // the log's rows come and find their places
             log.GetComponentInChildren<DefenseLogCell>()->OpenMenu();
         }},
        {"defense-log-empty",
         []
         {
             // The log draws on two lists, replays and events. Clearing only one of them could
             // leave rows in the window.
             Session::ClearReplays();
             Session::ClearEventLogs();
             Open("UIPopupDefenseLogs");
         }},
        {"defense-log-recent",
         []
         {
             FillDefenseLog();
             // Set after the log is filled and before the report opens, so that the report finds
             // the replays marked as new.
             Session::UserCurrent()->m_replayNew = true;
             Session::UserCurrent()->m_replayNewFilter = 0;
             Report::ShowReportDisplay();
         }},
        {"result-error", [] { Open("UIPopupBattleResultError"); }},
        {"plan-error", [] { Open("UIPopupMultiplanError"); }},
        {"plan-erase",
         []
         {
             // The placeholder in the translated text is replaced by 3, so the question reads as
             // it would for the third plan. The last argument is left empty, as there is no plan
             // here to erase.
             const std::string text = LanguageManager::GetStringForKey("plan.erase.cfrm", {{"[N]", "3"}});
             PopupInfoDisplay::DisplayConfirmLoss("plan.erase", text, {});
         }},
    };
    return examples;
}

/// Opens a page of the guild window, for a player without a guild or in one with long names.
inline void OpenGuilds(GuildMenu p_page, bool p_isMember)
{
    const auto user = Session::UserCurrent();
    // Leaves the guild feature as the only unlocked option, so the pages are open whatever ran
    // before. The example of the locked window has to take it away again afterwards.
    user->OptionsUnlocked() = {"team"};
    user->SetGuildPermissionRank(GuildPermissionRank::Commander);
    std::string members;
    // Makes three members, one for each rank, with the rank also serving as the id. The comma is
    // put in front of each member but the first, since JSON allows none after the last.
    for (const char* const rank : {"commander", "lieutenant", "knight"})
        members += fmt::format(R"({}{{"id": "{}", "nick": "<b>Wilhelmina of the Wide", "trophies": 123456, "rank": "{}", "active": true}})",
                               members.empty() ? "" : ",", rank, rank);
    // The line breaks inside these raw strings fall between JSON tokens, where they count as mere
    // space. A break within one of the quoted texts would make the JSON invalid.
    const std::string guild = R"({"id": "g1", "name": "<b>Wanderers of Wimmering", "banner": 3, "symbol": 2, "position": 128, "size": 20,
        "trophies": 1234567, "filter_league_name_key": "stone", "members": [)" +
                              members + R"(], "message":
        "Wherever we march, warm bread and a wide-awake watchman wait. Whoever wins more than we do washes up for a whole week!"})";
    // Without membership the guild is set to null, which also removes one that an earlier example
    // gave to the player.
    user->SetGuild(p_isMember ? Guild::ParseGuild(ReadJson(guild).m_value, true) : nullptr);
    OpenWith<GuildMenuDisplay>("UIPopupGuild").ShowMenu(static_cast<int>(p_page));
}

inline const std::vector<Example>& OfGuilds()
{
    // The CreateGuild page serves two purposes: a player without a guild founds one there, and a
    // member finds the settings of his own. Membership alone therefore separates guild-found from
    // guild-settings.
    static const std::vector<Example> examples{
        {"guild-ranking", [] { OpenGuilds(GuildMenu::Ranking, true); }},
        {"guild-own", [] { OpenGuilds(GuildMenu::MyGuild, true); }},
        {"guild-search", [] { OpenGuilds(GuildMenu::SearchGuild, false); }},
        {"guild-found", [] { OpenGuilds(GuildMenu::CreateGuild, false); }},
        {"guild-settings", [] { OpenGuilds(GuildMenu::CreateGuild, true); }},
        {"guild-leave", [] { PopupInfoDisplay::DisplayConfirmLoss("faction.my.leave.btn", "faction.my.leave.cfrm", {}); }},
        {"guild-locked",
         []
         {
             OpenGuilds(GuildMenu::Ranking, false);
             // OpenGuilds unlocks the guild feature itself, so the options can be cleared only
             // after it. The window is then told to show a page again, because the first page was
             // shown while the feature was still unlocked.
             Session::UserCurrent()->OptionsUnlocked().clear();
             PopupSystem::CurrentPopup()->GetComponent<GuildMenuDisplay>()->ShowMenu(static_cast<int>(GuildMenu::CreateGuild));
         }},
        {"profile", [] { UserProfileDisplay::ShowProfile("neighbour:Sir Godric the Patient", "Sir Godric", false, "UIPopupUserProfile"); }},
    };
    return examples;
}

/// A chat message as the service sends it.
inline ChatMessagePtr Said(const std::string& p_sender, const std::string& p_text, const std::string& p_data = "", int p_age = 0)
{
    ChatMessage message;
    // The message carries milliseconds, while p_age and the timestamp count seconds. The factor
    // has 64 bits because the present time in milliseconds is too large for 32. An age of 60 gives
    // a message from a minute ago.
    message.m_createdAt = (Quorvel::Utils::Timestamp(true) - p_age) * std::int64_t{1000};
    message.m_text = p_text;
    message.m_data = p_data;
    message.m_senderName = p_sender;
    return std::make_shared<ChatMessage>(message);
}
// Long, and with a bold tag that is never closed, so it shows whether a window takes a player's
// name as plain text and finds room for it.
constexpr const char* kWilhelmina = "<b>Wilhelmina of the Wide Waters";

inline std::vector<ChatMessagePtr> Talk()
{
    const std::string& me = Session::UserCurrent()->NickName();
    // A notice isn't plain talk: its text is this JSON, its sender is empty, and the marker in its
    // data sets it apart from what players say.
    const Value promotion =
        Value::Of({{"type", "promote"}, {"target", "Bartholomew the Brave"}, {"sender", kWilhelmina}, {"rank", "lieutenant"}});
    // Oldest first, in the order in which OpenChat publishes them. The ages are 25 hours, a little
    // over two hours, a little over one hour, and none.
    return {Said("Grandmother Thistle", "Who left the sheep in the hero's tent?", "", 90'000),
            Said("", WriteJson(promotion), ChatSystem::NoticeMarker(), 7400),
            Said(me,
                 "Thank you all! I bring the cake, and whoever has wood to spare brings the fire. We take everything, even the crooked "
                 "pieces and the ones that the beavers have tasted.",
                 "", 3700),
            Said(kWilhelmina, "Hurrah!")};
}
inline std::vector<ChatMessagePtr> Deeds()
{
    // What a player shares travels as JSON text in the message's data, with its type beside it.
    // The visible text of such a message is only a language key.
    const auto share = [](const char* p_type, const Value& p_data) { return WriteJson(Value::Of({{"type", p_type}, {"data", p_data}})); };
    // The replay is turned into text before it is wrapped, so it arrives as a string within the
    // JSON. The challenge below is nested as an object instead. Code that reads these messages
    // meets both forms.
    const Value battle = Value::Of({{"id", "1"},
                                    {"map_name_key", "MapQuarry"},
                                    {"created_at", 1},
                                    {"passive_user_is_victorious", true},
                                    {"active_user", kWilhelmina},
                                    {"url", ""},
                                    {"passive_user_loot", Value::NewDictionary()}});
    const std::string challenge = share("challenge", Value::Of({{"battle_plan_id", "12"}, {"map_name_key", "MapMeadow"}}));
    // The same challenge comes once from another member and once from the player, so that both
    // views of it appear.
    return {Said(kWilhelmina, "replay.chat.message", share("shareReplay", WriteJson(battle)), 600),
            Said(kWilhelmina, "challenge.chat.message", challenge, 60),
            Said(Session::UserCurrent()->NickName(), "challenge.chat.message", challenge)};
}
/// Opens the guild's chat with these messages and these join requests.
inline void OpenChat(const std::vector<ChatMessagePtr>& p_messages, const GuildApplyListContainer::List& p_requests)
{
    // The chat belongs to a guild, so the player joins one with a channel first. The kind of chat
    // and the requests are also set before the window opens, to be there when it looks for them.
    const Value guild = Value::Of({{"id", "g"}, {"name", "Owls"}, {"banner", 1}, {"symbol", 1}, {"chat_channel_url", "guild"}});
    Session::UserCurrent()->SetGuild(Guild::ParseGuild(guild, true));
    GameChat::currentChatType = ChatType::GuildChatType;
    GuildApplyListContainer::SetGuildApplyList(p_requests);
    Open("UIPopupChat");
    // A frame without any time passing lets the new window get started before the messages are
    // published to it.
    World::Current().Frame(0);
    for (const ChatMessagePtr& message : p_messages)
        NotificationSystem::Publish(ChatMessageEvent{message});
}

// The examples with messages or requests go through OpenChat and the guild's chat. The empty one
// opens the global chat by the game's own call, and nothing is published to it.
inline const std::vector<Example>& OfChats()
{
    // clang-format off
    static const std::vector<Example> examples{
        {"chat", [] { OpenChat(Talk(), {}); }},
        {"chat-empty", [] { ChatSystem::DisplayChat(ChatType::GlobalChatType); }},
        {"chat-deeds", [] { OpenChat(Deeds(), {}); }},
        {"chat-request", [] { OpenChat(Talk(), {GuildApply::ParseApply(Value::Of({{"id", "7"}, {"nick", kWilhelmina}}))}); }},
    };
    // clang-format on
    return examples;
}

/// The windows about accounts, help, reviews and updates.
inline const std::vector<Example>& OfAccounts()
{
    static const std::vector<Example> examples{
        {"link", [] { Open("UIPopupLinkDevice"); }},
        {"link-platform", [] { OpenWith<LinkDeviceDisplay>("UIPopupLinkDevice").DisplayOldDeviceContainer(); }},
        {"link-old",
         []
         {
             auto& display = OpenWith<LinkDeviceDisplay>("UIPopupLinkDevice");
             // The choice of a platform is part of this page, so the page is displayed before the
             // choice is made on it.
             display.DisplayOldDeviceContainer();
             display.m_platformChoiceContainer->GetComponent<LinkDevicePlatformChoice>()->ChooseComputerPlatform();
         }},
        {"link-new", [] { OpenWith<LinkDeviceDisplay>("UIPopupLinkDevice").DisplayNewDeviceContainer(); }},
        {"link-confirm",
         []
         {
             // Replaces the popup's text after it is shown. Both placeholders are filled, one with
             // the account that is kept and the other with the account that is lost.
             LinkDeviceConfirmPopup::ShowPopup(BlurMode::NoBlur)->m_text->m_text = LanguageManager::GetStringForKey(
                 "settings.linkdevice.confirm", {{"[IGN]", "Wilhelmina of the Wide"}, {"[IGN LOST]", "Bartholomew the Brave"}});
         }},
        {"support", &SupportDeskManager::ShowFAQ},
        {"rate", &SupportDeskManager::AskForReview},
        {"update",
         []
         {
             // No check for updates runs here, so the window gets its version by hand.
             auto& offer = OpenWith<Quorvel::UpdateCheck::UpdateCheckDisplay>("UIPopupUpdate");
             offer.m_version = "1234";
         }},
        {"change-account", [] { OpenWith<ChangeAccount>("UIPopupChangeAccount").SetAccountName("Wilhelmina of the Wide"); }},
    };
    return examples;
}

/// Opens the result of a perfect victory that pays in three currencies and unlocks a troop and a hero.
inline void ShowResult()
{
    Price price(CurrencyType::Freemium1, 128500);
    for (const CurrencyType currency : {CurrencyType::Freemium2, CurrencyType::Freemium3})
        price.AddPrice({currency, 64000});
    // The window is filled as if a battle had just been played. At the end the state is set to
    // EditingActive, whatever it was before this function ran.
    Session::SetState(UserState::PlayingActive);
    const auto result = std::make_shared<BattleResult>(BattleType::Campaign, BattleStatus::ActiveWin, 3, 3, false);
    // Six separate copies, the last of which gets the same price once more. The price itself stays
    // unchanged, so the order of these two steps matters only for the copies.
    std::vector<Price> prices(6, price);
    prices.back().AddPrice(price);
    result->m_reward = BattleReward(prices).Add(Reward({}, 120, 35));
    // Called once the reward is complete and before the display receives the result, so that the
    // window doesn't show an outdated one.
    result->UpdateReward();
    // Two of the three currencies that are paid have a full storage, so the window shows both
    // cases side by side.
    result->m_fullStorages = {CurrencyType::Freemium1, CurrencyType::Freemium2};
    result->m_unlockUnit = Session::FindUnit("unit.horseman.name");
    result->m_unlockHero = Session::FindUnit("unit.bluemagician.name");
    OpenWith<BattleResultDisplay>("UIPopupBattleResult").SetBattleResult(result);
    // The objectives are announced only after the display has its result, and the event that ends
    // them comes last.
    for (const int point : {1, 2})
        NotificationSystem::Publish(BattleResultObjectiveEvent{point});
    NotificationSystem::Publish(BattleResultObjectiveEndEvent());
    Session::SetState(UserState::EditingActive);
}

/// Opens the result of a defeat without the use of a hero's power.
inline void ShowDefeat()
{
    Session::SetState(UserState::PlayingActive);
    auto& display = OpenWith<BattleResultDisplay>("UIPopupBattleResult");
    // None of the three objectives is reached, so no objective is announced and the ending event
    // below can follow directly.
    display.SetBattleResult(std::make_shared<BattleResult>(BattleType::Campaign, BattleStatus::ActiveLose, 0, 3, false));
    Destroy(display.Owner().GetComponentInChildren<PowerReminder>()); // outside a battle, it would hide the hint
    NotificationSystem::Publish(BattleResultObjectiveEndEvent());
    Session::SetState(UserState::EditingActive);
}

inline const std::vector<Example>& OfBattles()
{
    // Both functions take nothing and return nothing, so they fit the table without a lambda
    // around them.
    static const std::vector<Example> examples{{"result", &ShowResult}, {"result-lost", &ShowDefeat}};
    return examples;
}
} // namespace PopupExamples
