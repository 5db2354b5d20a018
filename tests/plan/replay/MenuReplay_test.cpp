// The menu of a replay: its buttons are those that the player can use, in a panel of their height.
#include "plan/replay/MenuReplay.h"

#include "app/AllTypes.h"
#include "engine/content/Assets.h"
#include "engine/object/Json.h"
#include "plan/replay/Replay.h"
#include "session/SessionFixture.h"
#include "social/Guild.h"
#include "world/Outpost.h"
#include "world/OutpostData.h"
#include "world/PVEStageData.h"
#include "world/StagesContainer.h"

#include <gmock/gmock.h>

namespace
{
class MenuReplayTest : public SessionFixture
{
public:
    MenuReplayTest()
    {
        RegisterAllTypes();
        Session::SetState(UserState::EditingActive);
        Player().SetTutoState(TutorialState::Done);
        Player().SetNickName("Ada");
        m_menu = Instantiate(*Assets::LoadTemplate("popups/ReplayMenu")).GetComponent<MenuReplay>();
        ServiceCalls::Journal().clear();
    }
    ~MenuReplayTest() override { StagesContainer::Outposts().clear(); }

    static void JoinGuild()
    {
        Player().SetGuild(Guild::ParseGuild(
            ReadJson(R"({"id": "g1", "name": "Owls", "banner": 3, "symbol": "2", "chat_channel_url": "room"})").m_value, true));
    }
    void TakeOutpost()
    {
        const auto data = std::make_shared<OutpostData>();
        data->m_mapNameKey = m_forest->m_nameKey;
        data->m_map = m_forest;
        m_settings.m_outposts = {data};
        OutpostState state;
        state.m_nameKey = m_forest->m_nameKey;
        state.m_ownedByMe = true;
        StagesContainer::Outposts() = {std::make_shared<Outpost>(state)};
    }
    /// Its active parts, by their names.
    std::string Shown() const
    {
        std::string names;
        for (const char* part : {"Background1", "Background2", "Background3", "Buttons/Watch", "Buttons/Share", "Buttons/EditPlan"})
            names += m_menu->Owner().Find(part)->IsActive() ? std::string(part) + " " : "";
        return names;
    }
    std::string Open()
    {
        m_menu->SetReplay(m_replay, DefenseLogOrigin::List);
        return Shown();
    }

    const std::shared_ptr<Replay> m_replay = std::make_shared<Replay>(ReadJson(R"({"id": "r1", "map_name_key": "MapForest",
        "created_at": 5, "passive_user_is_victorious": true, "active_user": "Bertram", "url": "", "passive_user_loot": {}})")
                                                                          .m_value);
    Ref<MenuReplay> m_menu;
};

TEST_F(MenuReplayTest, ShowsWhatThePlayerCanDo)
{
    EXPECT_EQ(Open(), "Background1 Buttons/Watch ");
    JoinGuild();
    EXPECT_EQ(Open(), "Background2 Buttons/Watch Buttons/Share ");
    TakeOutpost();
    EXPECT_EQ(Open(), "Background3 Buttons/Watch Buttons/Share Buttons/EditPlan ");
    StagesContainer::Outposts().clear();
    EXPECT_EQ(Open(), "Background2 Buttons/Watch Buttons/Share ");
    Player().OptionsUnlocked() = {"editplans"};
    EXPECT_EQ(Open(), "Background3 Buttons/Watch Buttons/Share Buttons/EditPlan ");
    Session::LoadUserOutpost(m_forest);
    EXPECT_EQ(Open(), "Background2 Buttons/Watch Buttons/Share ") << "he is in the plan's editor";
}

TEST_F(MenuReplayTest, SharesAReplayWithTheGuild)
{
    Open();
    m_menu->ShareReplay();
    EXPECT_TRUE(ServiceCalls::Journal().empty()) << "without a guild";

    JoinGuild();
    m_menu->ShareReplay();
    ASSERT_EQ(ServiceCalls::Journal().size(), 2u);
    EXPECT_EQ(ServiceCalls::Journal()[0], "chat: guild");
    const std::string start = R"(chat message replay.chat.message {"type":"shareReplay","data":)", message = ServiceCalls::Journal()[1];
    ASSERT_TRUE(message.starts_with(start)) << message;
    const Value data = ReadJson(message.substr(message.find('{'))).m_value["data"];
    const Replay shared(ReadJson(data.AsText()).m_value);
    EXPECT_EQ(shared.m_userPassiveName, "Ada");
    EXPECT_EQ(shared.m_map, m_forest);

    m_replay->m_fakeReplay = std::make_shared<PVEStageData>();
    m_menu->ShareReplay();
    EXPECT_EQ(ServiceCalls::Journal().size(), 2u) << "the tutorial's is nobody else's";
}
} // namespace
