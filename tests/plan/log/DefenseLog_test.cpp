// What the log of attacks lists, what its rows show, and when it opens by itself.
#include "app/AllTypes.h"
#include "economy/MultiResourcesDisplay.h"
#include "economy/PriceContainer.h"
#include "engine/content/Assets.h"
#include "engine/object/Json.h"
#include "engine/ui/text/Text.h"
#include "net/parser/ParserReplays.h"
#include "plan/log/DefenseLogCell.h"
#include "plan/log/DefenseLogDisplay.h"
#include "plan/log/EventLogCell.h"
#include "plan/log/Report.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionFixture.h"
#include "world/PVEStageData.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

// Builds replays and season ends from the JSON that the server would send, puts them into Session,
// and reads the rows of the log back from the scene. The log opens in two ways here: OpenLog shows
// the popup directly, while Report opens it by itself when there are new attacks.
class DefenseLogTest : public SessionFixture
{
protected:
    DefenseLogTest()
    {
        RegisterAllTypes();
        Session::SetState(UserState::EditingActive);
        Player().SetTutoState(TutorialState::Done);
        Player().m_replayTimestampLastReceived = 0;
    }
    // Popups are kept by a static system, so they are closed while the world of the base class
    // still exists.
    ~DefenseLogTest() override { PopupSystem::CloseAllPopups(); }

    static std::shared_ptr<Replay> AddReplay(const std::string& p_attacker, int p_date, const std::string& p_more = "")
    {
        // p_more is put in after the last member, so it has to begin with a comma. The attacker's
        // name serves as the id too. The replay that is returned is the one in Session, so a test
        // can still change it.
        const std::string text = fmt::format(
            R"({{"id": "{0}", "map_name_key": "MapForest", "created_at": {1}, "passive_user_is_victorious": false,
                 "active_user": "{0}", "url": "", "passive_user_loot": {{"Freemium1": 50}}{2}}})",
            p_attacker, p_date, p_more);
        const auto replay = std::make_shared<Replay>(ReadJson(text).m_value);
        Session::AddReplay(replay);
        return replay;
    }
    static void AddSeason(int p_date, bool p_hasResult = true)
    {
        // Without a result the data is an empty object, and the log leaves such a season out.
        Session::AddEventLog(
            EventLog::CreateEventLog(ReadJson(fmt::format(R"({{"event_type": "league_end", "updated_at": {}, "data": {}}})", p_date,
                                                          p_hasResult ? R"({"season_result": {"rank": 2}})" : "{}"))
                                         .m_value));
    }
    void Frames(int p_count = 2)
    {
        for (int i = 0; i < p_count; ++i)
            m_world.Frame(0.6);
    }
    /// The attackers' names, from the top; "season" for the end of a season.
    static std::vector<std::string> Rows(const SceneObject& p_log)
    {
        std::vector<std::string> rows;
        // A row without a DefenseLogCell is the end of a season. Rows already destroyed can still
        // be among the children and are skipped, or old rows would be counted with the new ones.
        for (const auto& row : p_log.GetComponent<DefenseLogDisplay>()->m_cellParent->Children())
            if (const auto* const cell = row->GetComponent<DefenseLogCell>(); !row->IsDestroyed())
                rows.push_back(cell ? cell->m_activePlayerName->m_text : "season");
        return rows;
    }
    SceneObject& OpenLog()
    {
        SceneObject& log = *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupDefenseLogs"), BlurMode::Normal, false, true);
        Frames();
        return log;
    }
};

TEST_F(DefenseLogTest, ListsAllMapsAtHomeAndOneMapInItsPlan)
{
    // The dates are out of order on purpose: the log sorts them from newest to oldest, so 300,
    // 200, 150, 100. The season at 250 has no result and is missing.
    AddReplay("Ada", 100);
    AddReplay("Bob", 300);
    AddReplay("Cyd", 150)->m_map = m_harbour;
    AddSeason(200);
    AddSeason(250, false);
    EXPECT_THAT(Rows(OpenLog()), ElementsAre("Bob", "season", "Cyd", "Ada"));

    // In the harbour's plan no row is left, neither raids nor the end of a season, and the notice
    // for an empty log takes their place.
    Session::LoadUserOutpost(m_harbour);
    Frames(5);
    const SceneObject& log = OpenLog();
    EXPECT_THAT(Rows(log), IsEmpty());
    EXPECT_TRUE(log.GetComponent<DefenseLogDisplay>()->m_noDefenseLog->Owner().IsActive());
}

TEST_F(DefenseLogTest, ARowTellsHowTheDefenceWent)
{
    struct Case
    {
        const char* m_more;
        const char* m_shown;
    };
    // The replays are all defeats for the player, so only the kind of battle changes what is
    // shown. Without a game_type it is a raid with its trophies, practice shows no gains at all,
    // and conquest shows the league points given in the reply.
    const Case cases[] = {
        {"", "RaidDefeat Gains/Trophies -10 "},
        {R"(, "game_type": "raid:practice")", "ChallengeDefeat "},
        {R"(, "game_type": "conquest:pvp", "passive_user_league_points": -5)", "ConquestDefeat Gains/LeaguePoints -5 "},
    };
    for (const Case& each : cases)
    {
        SceneObject& row = Instantiate(*Assets::LoadTemplate("popups/log/ReplayRow"));
        row.GetComponent<DefenseLogCell>()->UpdateWith(AddReplay("Ada", 100, each.m_more), 0, DefenseLogOrigin::List);
        std::string shown;
        for (const char* part : {"RaidWin", "RaidDefeat", "ConquestWin", "ConquestDefeat", "ChallengeWin", "ChallengeDefeat",
                                 "Gains/Trophies", "Gains/LeaguePoints"})
        {
            // Parts that are switched off are left out, so the text also proves that no second
            // result or gain is visible.
            const SceneObject& object = *row.Find(part);
            if (!object.IsActive())
                continue;
            shown += part + std::string(" ");
            // Only some parts have a number; the others add just their name.
            if (SceneObject* const number = row.Find(part + std::string("/Number")))
                shown += number->GetComponent<Text>()->m_text + " ";
        }
        EXPECT_EQ(shown, each.m_shown);
        // The loot of 50 is what the attacker took, so it counts as -50 for the player.
        EXPECT_EQ(row.GetComponent<DefenseLogCell>()->m_resourcesDisplay->m_price.Value(CurrencyType::Freemium1), -50);
    }
}

TEST_F(DefenseLogTest, WhatALostOutpostBroughtHomeLooksLikeAGain)
{
    SceneObject& row = Instantiate(*Assets::LoadTemplate("popups/log/ReplayRow"));
    const auto attack = AddReplay("Ada", 100, R"(, "game_type": "conquest:pvp", "passive_user_auto_harvest": {"Freemium2": 6100})");
    row.GetComponent<DefenseLogCell>()->UpdateWith(attack, 0, DefenseLogOrigin::List);
    // Lets the row fill its price plates without any time passing.
    m_world.Frame(0);
    std::vector<std::string> amounts;
    for (const auto& plate : row.GetComponentsInChildren<PriceContainer>())
        amounts.push_back(plate->m_priceLabel->m_text + (plate->m_priceLabel->m_color == PriceContainer::kLacking ? " in red" : ""));
    // The harvest is a gain and comes first with a plus sign, while the loot of the same battle
    // stays a loss in red.
    EXPECT_THAT(amounts, ElementsAre("+6 100", "-50 in red")) << "raiders took the gold";
}

TEST_F(DefenseLogTest, NewAttacksAreShownOnceAndOnlyWhenNothingElseIsOpen)
{
    SceneObject::Create("Interface").AddComponent<Report>();
    Frames();
    EXPECT_FALSE(PopupSystem::CurrentPopup());

    // The first element is a full std::pair because the type of the list is deduced from it; the
    // braces after it only follow.
    for (const auto& [attacker, date] : {std::pair("Ada", 10), {"Bob", 20}, {"Cyd", 30}, {"Dan", 40}, {"Eve", 50}})
        AddReplay(attacker, date);
    Player().m_replayNew = true;
    // Ada's attack at 10 is older than the filter and is left out. The other four pass it, but the
    // report lists the three newest, so Bob at 20 is missing. Afterwards the filter stands at 50,
    // the newest date, and the same attacks don't open the log again.
    Player().m_replayNewFilter = 15;
    Player().m_replayTimestampLastReceived = 50;
    // Another popup is open, so the report has to wait, and the attacks must still count as new
    // once it has closed.
    PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupNews"), BlurMode::Normal, false, true);
    Frames(4);
    EXPECT_EQ(PopupSystem::CurrentPopup()->Name(), "UIPopupNews");
    PopupSystem::CloseAllPopups();
    Frames(4);
    ASSERT_TRUE(PopupSystem::CurrentPopup());
    EXPECT_THAT(Rows(*PopupSystem::CurrentPopup()), ElementsAre("Eve", "Dan", "Cyd"));
    EXPECT_EQ(Player().m_replayNewFilter, 50);
    PopupSystem::CloseAllPopups();
    Frames(4);
    EXPECT_FALSE(PopupSystem::CurrentPopup());
}

TEST_F(DefenseLogTest, TheOpenLogShowsNewAttacksWhichAreNotAnnouncedAgain)
{
    SceneObject::Create("Interface").AddComponent<Report>();
    AddReplay("Ada", 100);
    const SceneObject& log = OpenLog();
    EXPECT_THAT(Rows(log), ElementsAre("Ada"));
    // The new attack arrives through the parser, as in the game, while the log is open. It gets
    // its row on top at once, and having been seen there it doesn't open the log later.
    ParserReplays::replays_get(ReadJson(R"({"replays": [{"id": "Bob", "map_name_key": "MapForest", "created_at": 200, "active_user": "Bob",
        "passive_user_is_victorious": true, "url": "", "passive_user_loot": {}}]})")
                                   .m_value,
                               [](const Value&, bool) {});
    Frames();
    EXPECT_THAT(Rows(log), ElementsAre("Bob", "Ada"));
    PopupSystem::CloseAllPopups();
    Frames(4);
    EXPECT_FALSE(PopupSystem::CurrentPopup());
}

TEST_F(DefenseLogTest, NothingOpensWhenOnlyTheLessonsAttackWasNew)
{
    // A replay with m_fakeReplay set is the battle of the lesson. After the tutorial it doesn't
    // count, even though m_replayNew is set.
    AddReplay("Skulls", 90)->m_fakeReplay = std::make_shared<PVEStageData>();
    Player().m_replayNew = true;
    Report::ShowReportDisplay();
    EXPECT_FALSE(PopupSystem::CurrentPopup());
}

TEST_F(DefenseLogTest, InTheTutorialOnlyItsOwnBattleIsShown)
{
    Player().SetTutoState(TutorialState::Step06_WatchingReplay);
    AddReplay("Ada", 100);
    // The lesson's battle is older than Ada's, 90 against 100, so it isn't the date that chooses
    // it: the tutorial shows replays with m_fakeReplay and leaves the others out.
    const auto lesson = std::make_shared<Replay>("lesson", 90, "Skulls", "MapForest", true);
    lesson->m_fakeReplay = std::make_shared<PVEStageData>();
    Session::AddReplay(lesson);
    Player().m_replayNew = true;
    Report::ShowReportDisplay();
    ASSERT_TRUE(PopupSystem::CurrentPopup());
    EXPECT_THAT(Rows(*PopupSystem::CurrentPopup()), ElementsAre("Skulls"));
}
} // namespace
