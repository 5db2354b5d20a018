// The table of a league with its rewards, and the ladder of all leagues.
#include "app/AllTypes.h"
#include "engine/object/World.h"
#include "engine/ui/text/Text.h"
#include "session/SessionFixture.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeagueDisplay.h"
#include "social/league/LeagueEntryDisplay.h"
#include "social/league/LeagueEntryList.h"
#include "social/league/LeagueList.h"
#include "social/league/LeagueRank.h"
#include "social/league/LeagueRewardDisplay.h"

#include <gmock/gmock.h>

namespace
{
// The fixture loads a small league table and offers helpers that build the templates and leagues
// the screens are filled with. Tests attach these by hand to the public members of the displays,
// so no scene file is loaded here.
class LeagueScreensTest : public SessionFixture
{
protected:
    LeagueScreensTest()
    {
        RegisterAllTypes();
        Player().SetTutoState(TutorialState::Done);
        // Four leagues, of which only "wood" has rewards. Their max_rank values 1, 3, 10 and null
        // split the table into the places 1, 2 to 3, 4 to 10, and 11 onwards. "free" has no
        // min_trophies, and no tier of the ladder is expected for it.
        ContentRevisionSystem::m_leagueData.ParseData(ReadJson(R"({"last_update_at": 1, "data": [
            {"name_key": "free"}, {"name_key": "wood", "min_trophies": 0, "rewards": [{"max_rank": 1, "reward": {}},
                {"max_rank": 3, "reward": {}}, {"max_rank": 10, "reward": {}}, {"max_rank": null, "reward": {}}]},
            {"name_key": "iron", "min_trophies": 200}, {"name_key": "gold", "min_trophies": 500}]})")
                                                          .m_value,
                                                      false);
    }

    template <class T>
    static std::shared_ptr<SceneObject> Template(const char* p_name)
    {
        auto made = std::make_shared<SceneObject>();
        made->SetName(p_name);
        made->AddComponent<T>();
        return made;
    }
    // Scores fall by one from 100, so the rows are already in ranking order and Entries()[0] is
    // "P0".
    static std::shared_ptr<League> MakeLeague(int p_size)
    {
        Value rows = Value::NewList();
        for (int i = 0; i < p_size; ++i)
            rows.Add(Value::Of({{"nick", "P" + std::to_string(i)}, {"score", 100 - i}}));
        auto league = std::make_shared<League>("wood", 0, "");
        League::ReadLeaderboard(league, rows);
        return league;
    }
    // The places are positions among all children, rows and headers together, so each header
    // shifts those after it by one.
    static std::vector<std::size_t> Headers(const SceneObject& p_root)
    {
        std::vector<std::size_t> places;
        for (std::size_t i = 0; i < p_root.ChildCount(); ++i)
            if (p_root.ChildAt(i).GetComponent<LeagueRewardDisplay>())
                places.push_back(i);
        return places;
    }
};

TEST_F(LeagueScreensTest, RewardsStandAboveTheFirstPlaceThatEarnsThem)
{
    auto& list = SceneObject::Create("Table").AddComponent<LeagueEntryList>();
    SceneObject& root = SceneObject::Create("Rows");
    list.m_root = &root;
    list.m_cell = Template<LeagueEntryDisplay>("Row");
    list.m_headerReward = Template<LeagueRewardDisplay>("Header");
    list.SetLeague(MakeLeague(25), false);
    // With 25 rows, the header at 0 stands over rank 1 at position 1, and the header at 2 over
    // ranks 2 and 3 at positions 3 and 4. The header at 5 stands over ranks 4 to 10 at positions 6
    // to 12, and the one at 13 covers the rest.
    EXPECT_THAT(Headers(root), testing::ElementsAre(0, 2, 5, 13));

    // Another league in the same frame: nothing of the first one is left, not even until the frame ends.
    const std::shared_ptr<League> small = MakeLeague(3);
    list.SetLeague(small, false);
    // Three entries reach only the first two reward groups: two headers and three rows make the
    // five children. No header may appear for a group without a row.
    EXPECT_THAT(Headers(root), testing::ElementsAre(0, 2));
    EXPECT_EQ(root.ChildCount(), 5u);
    // A further update of the same league must neither add children nor lose the link between a
    // row and its entry.
    list.UpdateCarouselData();
    EXPECT_EQ(root.ChildCount(), 5u);
    EXPECT_EQ(root.ChildAt(1).GetComponent<LeagueEntryDisplay>()->m_leagueEntry, small->Entries()[0]);

    list.SetLeague(std::make_shared<League>("unknown", 0, ""), false);
    EXPECT_EQ(root.ChildCount(), 0u);
}

TEST_F(LeagueScreensTest, TheLadderNamesTheTrophiesOfEachLeague)
{
    // The threshold text sits on the same object as the display, so the text of each copied cell
    // can be read from the child itself.
    const auto cell = Template<LeagueDataDisplay>("Tier");
    cell->GetComponent<LeagueDataDisplay>()->m_threshold = &cell->AddComponent<Text>();
    const std::shared_ptr<SceneObject> done = Template<Text>("Done"), open = Template<Text>("Open");
    auto& ladder = SceneObject::Create("Ladder").AddComponent<LeagueList>();
    SceneObject& root = SceneObject::Create("Tiers");
    ladder.m_root = &root;
    ladder.m_cell = cell;
    ladder.m_dotCheck = done;
    ladder.m_dotUncheck = open;
    ladder.SetLeague(std::make_shared<League>("iron", 0, ""));

    std::vector<std::string> shown;
    // A child with a LeagueDataDisplay is a tier and gives its text; the others are dots and give
    // the name of their template.
    for (const auto& child : root.Children())
        shown.push_back(child->GetComponent<LeagueDataDisplay>() ? child->GetComponent<Text>()->m_text : child->Name());
    // The upper end of a tier is one trophy below the next league: 200 - 1 = 199 and 500 - 1 =
    // 499. The last tier has no next league and ends in "+". For a player in iron only the dot
    // after wood is checked.
    EXPECT_THAT(shown, testing::ElementsAre("0 - 199", "Done", "200 - 499", "Open", "500+", "Open"));
}

TEST_F(LeagueScreensTest, AnOpenWindowGoesOnWithTheNextSeason)
{
    const auto begin = [](const char* p_tier, int p_secondsLeft)
    {
        // The league has to be set before the event goes out, so that a listener which reads the
        // current league finds the new one.
        Session::SetLeagueCurrent(std::make_shared<League>(p_tier, static_cast<int>(Quorvel::Utils::Timestamp(true)) + p_secondsLeft, ""));
        NotificationSystem::Publish(LeagueUpdateEvent());
    };
    Quorvel::LanguageManager::SetCustomLanguage("English", false);
    // With no seconds left the season is already over, which gives the text that the later one is
    // compared with.
    begin("wood", 0);
    auto& window = SceneObject::Create("Window").AddComponent<LeagueDisplay>();
    Text& left = SceneObject::Create("Left").AddComponent<Text>();
    window.m_endLeague = left;
    auto& ladder = SceneObject::Create("Ladder").AddComponent<LeagueList>();
    SceneObject& tiers = SceneObject::Create("Tiers");
    ladder.m_root = &tiers;
    ladder.m_cell = Template<LeagueDataDisplay>("Tier");
    ladder.m_dotCheck = Template<Text>("Done");
    ladder.m_dotUncheck = Template<Text>("Open");
    const auto reached = [&] { return std::ranges::count(tiers.Children(), "Done", [](const auto& p_each) { return p_each->Name(); }); };
    m_world.Frame(0);
    const std::string over = left.m_text;
    const auto before = reached();
    begin("iron", 7200);
    EXPECT_NE(left.m_text, over);
    // A climb from wood to iron checks one more dot. Tiers left over from the first season would
    // spoil this count.
    EXPECT_EQ(reached(), before + 1) << "he has climbed";
    Quorvel::LanguageManager::Reset();
}

TEST_F(LeagueScreensTest, SentencesSayPlacesInThePlayersLanguage)
{
    const auto read = [](const char* p_language)
    {
        Quorvel::LanguageManager::SetCustomLanguage(p_language, false);
        std::string places;
        // In English 11, 12 and 112 take "th" although they end in 1 or 2, while 21, 42 and 63
        // follow their last digit. In French only 1 is special.
        for (const int rank : {1, 11, 12, 21, 42, 63, 112})
            places += LeagueRank::Ordinal(rank) + " ";
        return places;
    };
    EXPECT_EQ(read("French"), "1er 11e 12e 21e 42e 63e 112e ");
    EXPECT_EQ(read("English"), "1st 11th 12th 21st 42nd 63rd 112th ");
    Quorvel::LanguageManager::Reset();
}
} // namespace
