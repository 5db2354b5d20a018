// The menu of a replay: which buttons it shows, and what they do.
#include "plan/replay/MenuReplay.h"

#include "app/AllTypes.h"
#include "army/Army.h"
#include "engine/content/Assets.h"
#include "engine/object/Json.h"
#include "plan/OpenPlan.h"
#include "plan/replay/Replay.h"
#include "session/SessionFixture.h"
#include "social/Guild.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/FakeChatService.h"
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
    }
    // The list of outposts is static and outlives the test, so an outpost taken here would
    // otherwise still belong to the player in the next one.
    ~MenuReplayTest() override { StagesContainer::Outposts().clear(); }

    static void JoinGuild()
    {
        Player().SetGuild(Guild::ParseGuild(
            ReadJson(R"({"id": "g1", "name": "Owls", "banner": 3, "symbol": "2", "chat_channel_url": "room"})").m_value, true));
    }
    // Makes the player the owner of the forest, the map of m_replay. The outpost's state and its
    // data in the settings are tied together by the same name key.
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
    /// The paths of the menu's active backgrounds and buttons.
    std::string Shown() const
    {
        // Names are added in the order of this list, each followed by a space, so the tests can
        // compare the whole menu with one string.
        std::string names;
        for (const char* part : {"Background1", "Background2", "Background3", "Buttons/Watch", "Buttons/Share", "Buttons/EditPlan"})
            names += m_menu->Owner().Find(part)->IsActive() ? std::string(part) + " " : "";
        return names;
    }
    // Sets the replay anew each time, so the menu shows the guild, outposts and options as they
    // are at this call.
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

TEST_F(MenuReplayTest, TheRecordingOfAnErasedPlanOpensTheFirstPlan)
{
    TakeOutpost();
    std::vector<std::shared_ptr<Army>> plans;
    for (int i = 0; i < 2; ++i)
        User::AddPlan(plans.emplace_back(std::make_shared<Army>(m_forest)));
    Session::LoadOutpostMap(m_forest, plans[1]); // makes the recording's map the current one
    // Pairs of the plan index in the recording and the index that has to open. With two plans,
    // index 1 still exists and opens itself, while 2 is past the end and falls back to 0.
    for (const auto& [fought, opened] : {std::pair(1, 1), std::pair(2, 0)})
    {
        m_replay->m_index = fought;
        // The round before ended with a plan open, so the replay has to be made current again.
        Session::SetState(UserState::WatchingReplay);
        Session::SetReplayCurrent(m_replay);
        SceneObject::Create("Way").AddComponent<OpenPlan>().Open();
        EXPECT_EQ(Session::PlanEdited(), plans[static_cast<std::size_t>(opened)]);
        EXPECT_EQ(Player().IndexPlanSelected(), opened) << "the one that is marked";
    }
}

TEST_F(MenuReplayTest, ShowsWhatThePlayerCanDo)
{
    // The background's number follows the count of buttons: one for watching alone, two with
    // sharing, three with editing. Sharing takes a guild. Editing takes an outpost on the replay's
    // map or the option "editplans".
    EXPECT_EQ(Open(), "Background1 Buttons/Watch ");
    JoinGuild();
    EXPECT_EQ(Open(), "Background2 Buttons/Watch Buttons/Share ");
    TakeOutpost();
    EXPECT_EQ(Open(), "Background3 Buttons/Watch Buttons/Share Buttons/EditPlan ");
    StagesContainer::Outposts().clear();
    EXPECT_EQ(Open(), "Background2 Buttons/Watch Buttons/Share ");
    Player().OptionsUnlocked() = {"editplans"};
    EXPECT_EQ(Open(), "Background3 Buttons/Watch Buttons/Share Buttons/EditPlan ");
    // The option is still unlocked here, so it is the open editor alone that hides the button.
    Session::LoadUserOutpost(m_forest);
    EXPECT_EQ(Open(), "Background2 Buttons/Watch Buttons/Share ") << "he is in the plan's editor";
}

TEST_F(MenuReplayTest, SharesAReplayWithTheGuild)
{
    const auto chat = FakeChatService::Install();
    // The same name as the guild's chat_channel_url, which is how the message finds its room.
    chat->AddRoom("room", false);
    SceneObject::Create("Chat").AddComponent<ChatSystem>();
    AuthenticationSystem::SetUserID("ada");
    // Sending takes some frames, so ten pass without game time. The exchange empties the room, so
    // a call returns only what was sent since the one before.
    const auto takeMessages = [&]
    {
        for (int i = 0; i < 10; ++i)
            m_world.Frame(0);
        return std::exchange(chat->m_rooms[0].m_messages, {});
    };
    Open();
    m_menu->ShareReplay();
    EXPECT_TRUE(takeMessages().empty()) << "without a guild";

    JoinGuild();
    m_menu->ShareReplay();
    const auto messages = takeMessages();
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_EQ(messages[0]->m_text, "replay.chat.message");
    const Value message = ReadJson(messages[0]->m_data).m_value;
    EXPECT_EQ(message["type"].AsText(), "shareReplay");
    // The replay travels as JSON text inside the message's JSON, so it has to be parsed a second
    // time.
    const Value data = message["data"];
    const Replay shared(ReadJson(data.AsText()).m_value);
    // The replay's own JSON names only Bertram. Sharing has to add the player's nickname, or the
    // guild couldn't see whose defense it was.
    EXPECT_EQ(shared.m_userPassiveName, "Ada");
    EXPECT_EQ(shared.m_map, m_forest);

    // The guild is still joined and the same replay was shared a moment ago, so only the fake
    // replay can stop it now.
    m_replay->m_fakeReplay = std::make_shared<PVEStageData>();
    m_menu->ShareReplay();
    EXPECT_TRUE(takeMessages().empty()) << "the tutorial's is nobody else's";
    // The chat service is global, so the fake one is taken out again before the next test.
    ChatService::Use(nullptr);
}
} // namespace
