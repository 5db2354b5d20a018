// The guild window as Ann uses it, by touch, while other players act on the same guilds.
#include "app/popups/CampVisit.h"
#include "base/popup/PopupMissingResources.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "presentation/popup/PopupSystem.h"
#include "server/Member.h"
#include "session/Session.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/SettingsContent.h"
#include "social/Guild.h"
#include "social/chat/GameChat.h"
#include "world/WorldmapPullSystem.h"

#include <gmock/gmock.h>

namespace
{
// The helpers address the open popup by scene path, tap or type there and then let the game live
// on, so that a test can read the outcome from the texts, the active parts and the session. Member
// and Player act for others directly on m_server. The game therefore keeps its old picture until
// it asks the server again, and several tests work in just that gap.
class GuildStory : public CampVisit
{
protected:
    // Paths are relative to the window's content: "Tabs/Create" is looked up as
    // "Window/Content/Tabs/Create".
    static SceneObject& Part(const std::string& p_path) { return PopupPart("Window/Content/" + p_path); }
    void TapPart(const std::string& p_path)
    {
        Tap(Part(p_path));
        Live(0.5);
    }
    // Sets the text without letting any time pass. Found waits a moment before it sends, while the
    // name checks read the button right after this call.
    void Type(const std::string& p_path, const std::string& p_text) const { Part(p_path).GetComponent<InputField>()->SetText(p_text); }
    std::string TextOf(const std::string& p_path) const { return Part(p_path).GetComponent<Text>()->m_text; }
    /// How often the text is on the screen.
    std::ptrdiff_t CountTold(const char* p_text) const
    {
        const auto texts = m_world->FindComponents<Text>();
        // The whole text has to match, not a part of it. Tests compare the count with 1 to notice
        // a message that is told twice.
        return std::ranges::count_if(texts, [&](const auto& p_shown) { return p_shown->m_text == p_text; });
    }
    bool IsTold(const char* p_text) const { return CountTold(p_text) > 0; }
    std::vector<std::string> Rows(const std::string& p_list) const
    {
        std::vector<std::string> names;
        // The names come in the order of the rows, which ElementsAre relies on. Every row needs a
        // child called "Name" with a Text.
        for (const auto& row : Part(p_list + "/Viewport/Content").Children())
            names.push_back(row->Find("Name")->GetComponent<Text>()->m_text);
        return names;
    }
    void OpenGuilds()
    {
        Tap(*m_world->Find("Interface/UserBar/League/GuildButton"));
        Live(0.5);
    }
    /// Tries to found a guild.
    void Found(const std::string& p_name)
    {
        Type("Page/CreatePage/Create/Name", p_name);
        Live(0.2);
        SendForm("Create");
    }
    /// Pays what is missing with crystals, if the game offers that.
    void SendForm(const std::string& p_form)
    {
        TapPart("Page/CreatePage/" + p_form + "/Send/Ready");
        // Some popup must be open at this point, as offer is used without a check. If nothing is
        // missing, the popup on top has no PopupMissingResources, missing is null and the form has
        // simply been sent.
        if (SceneObject* const offer = PopupSystem::CurrentPopup(); auto* const missing = offer->GetComponent<PopupMissingResources>())
        {
            missing->OnBuyButtonClick();
            Live(0.5);
        }
    }
    /// Promotes, demotes or dismisses the second member of the player's guild.
    void Act(const std::string& p_action)
    {
        // ChildAt counts from 0, so 1 is the second row. The guild page must be open and list at
        // least two members; in these tests the first is Ann and the second Bert.
        Tap(*Part("Page/GuildPage/Members/Viewport/Content").ChildAt(1).Find("Open"));
        TapPart("Page/GuildPage/Actions/" + p_action);
        Tap(Part("Confirm"));
        Live(0.5);
    }
    void LeaveGuild()
    {
        TapPart("Page/GuildPage/Card/Membership/Leave");
        Tap(Part("Confirm"));
        Live(0.5);
    }
    static Value Balances()
    {
        // Both currencies go into one list, so a single comparison notices a change in either of
        // them.
        Value balances = Value::NewList();
        for (const CurrencyType currency : {CurrencyType::Freemium1, CurrencyType::Premium})
            balances.Add(Session::UserCurrent()->Bank().Get(currency));
        return balances;
    }
};
} // namespace

TEST_F(GuildStory, AnnFoundsAGuildAndPaysOnce)
{
    OpenGuilds();
    TapPart("Tabs/Create");
    const std::string form = "Page/CreatePage/Create/";
    // An empty name, three spaces and three Hangul fillers. The filler looks blank but is not
    // white space in Unicode, so trimming spaces alone would let it pass as a name.
    for (const char* const name : {"", "   ", "\u3164\u3164\u3164"})
    {
        Type(form + "Name", name);
        EXPECT_FALSE(Part(form + "Send/Ready").IsActive()) << "it has no name yet";
    }
    // Taken before both attempts: the refused name must leave it equal, the accepted one must
    // change it.
    const Value before = Balances();
    Found("The Night Millers");
    EXPECT_EQ(Balances(), before) << "the neighbours have this name";
    EXPECT_FALSE(Session::UserCurrent()->Guild());

    // The opening tag has to come back from the server and onto the card as plain characters,
    // neither removed nor escaped.
    Found("The <b>Lanterns");
    ASSERT_TRUE(Session::UserCurrent()->Guild());
    EXPECT_EQ(TextOf("Page/GuildPage/Card/Name"), "The <b>Lanterns");
    EXPECT_THAT(Rows("Page/GuildPage/Members"), testing::ElementsAre("Ann"));
    const Value after = Balances();
    EXPECT_NE(after, before);
    // Compared again after the return, because a price taken a second time or given back would
    // show only here.
    ComeBack();
    EXPECT_EQ(Balances(), after);
    EXPECT_TRUE(Session::UserCurrent()->CanAccessGuildSettings());
}

TEST_F(GuildStory, NeighboursTakeAnnInAndSheSeesItWhileShePlays)
{
    OpenGuilds();
    Type("Page/Search/Input", "wet");
    TapPart("Page/Search/Search");
    EXPECT_THAT(Rows("Page/Search/List"), testing::ElementsAre("Order of the Wet Boot"));
    TapPart("Page/Search/List/Viewport/Content/GuildCell/Open");
    EXPECT_THAT(Rows("Page/GuildPage/Members"), testing::Contains("Grandmother Thistle"));
    TapPart("Page/GuildPage/Card/Membership");
    EXPECT_TRUE(Part("Page/GuildPage/Card/Membership/Unavailable").IsActive()) << "once is enough";
    EXPECT_FALSE(Session::UserCurrent()->Guild());
    // Asking only leaves a request with the guild. The neighbours need time to answer it, and the
    // game hears of the answer with a poll, hence one polling interval on top of the 60.
    Live(60 + SettingsContent::RatePollingRequests());
    ASSERT_TRUE(Session::UserCurrent()->Guild());
    EXPECT_EQ(TextOf("Page/GuildPage/Card/Name"), "Order of the Wet Boot") << "the open menu goes there";
    ComeBack();
    EXPECT_TRUE(m_world->Find("Interface/UserBar/League/GuildButton/Room/Guild")->IsActive()) << "her bar tells it at once";
    OpenGuilds();
    LeaveGuild();
    EXPECT_FALSE(Session::UserCurrent()->Guild());
    EXPECT_THAT(Rows("Page/Ranking/List"), testing::SizeIs(3)) << "the menu goes on with the ranking";
}

TEST_F(GuildStory, AnnAsksAgainAfterAMomentWithoutNetwork)
{
    OpenGuilds();
    Type("Page/Search/Input", "wet");
    TapPart("Page/Search/Search");
    TapPart("Page/Search/List/Viewport/Content/GuildCell/Open");
    const SceneObject& lock = Part("Page/GuildPage/Card/Membership/Unavailable");
    // The fault is meant for one request only: the first tap runs into it, and the second must
    // reach the server.
    m_server->Control().Add({.m_request = "team_join", .m_status = 500});
    TapPart("Page/GuildPage/Card/Membership");
    EXPECT_TRUE(IsTold("The server can't be reached. Check your connection and try again."));
    EXPECT_FALSE(lock.IsActive());
    TapPart("Page/GuildPage/Card/Membership");
    EXPECT_TRUE(lock.IsActive()) << "the guild has her request";
}

// Ann is put into Bert's guild behind the game's back, then tries to join or found another. Each
// round has to end without a guild, or the next one would not start from the same state.
TEST_F(GuildStory, ASecondGuildIsRefusedAndTheFirstIsShown)
{
    Member bert(m_server->Address(), "Bert");
    EXPECT_EQ(bert.Found("The Lanterns"), 0);
    const std::string ann = AuthenticationSystem::UserID();
    // Kept to compare later: the refusal must be handled within the running session, not by
    // starting a new one.
    const auto session = Session::UserCurrent();
    const auto join = [this]
    {
        Type("Page/Search/Input", "wet");
        TapPart("Page/Search/Search");
        TapPart("Page/Search/List/Viewport/Content/GuildCell/Open");
        TapPart("Page/GuildPage/Card/Membership");
    };
    const auto found = [this]
    {
        TapPart("Tabs/Create");
        Found("The Owls");
    };
    // Each lambda has a type of its own, so both are wrapped in std::function to fit into one
    // list.
    for (const auto& ask : {std::function<void()>(join), std::function<void()>(found)})
    {
        // Her request must have reached the server before Bert can accept it, so it is sent at
        // once and given time.
        Quorvel::RequestManager::BatchEvent("team_join", Value::Of({{"team_id", bert.Guild()["id"]}}));
        Quorvel::RequestManager::BatchSend();
        Live(4);
        OpenGuilds();
        EXPECT_EQ(bert.About("accept", ann), 0) << "the game doesn't hear of it yet";
        ask();
        EXPECT_EQ(CountTold("Things have changed in the meantime. Please look again."), 1);
        ASSERT_EQ(Session::UserCurrent(), session) << "she was thrown out";
        ASSERT_TRUE(Session::UserCurrent()->Guild());
        EXPECT_EQ(TextOf("Page/GuildPage/Card/Name"), "The Lanterns");
        PopupSystem::CloseAllPopups();
        // Bert dismisses her and the game asks for the news, so that the second round finds her
        // without a guild on both sides.
        EXPECT_EQ(bert.About("kick", ann), 0);
        WorldmapPullSystem::Ask();
        Live(4);
    }
}

TEST_F(GuildStory, EachFailureIsToldOnceAndCanBeTriedAgain)
{
    /// Lets the request fail in several ways. p_isReady tells whether the player can try again.
    const auto fail = [&](const char* p_request, const auto& p_isReady, const auto& p_act)
    {
        const std::pair<const char*, Server::Fault> failures[] = {
            {"The server can't be reached. Check your connection and try again.", {.m_status = 500}},
            {"This is not possible at the moment.", {.m_item = Server::ItemFailure{-1, p_request, 409, "no"}}},
            {"The server is not answering right now. Please try again in a few minutes.", {.m_status = 502}}};
        // The table is const, but auto makes a copy, so the name of the request can be filled into
        // fault.
        for (auto [reason, fault] : failures)
        {
            fault.m_request = p_request;
            m_server->Control().Add(fault);
            p_act();
            EXPECT_EQ(CountTold(reason), 1) << p_request << ": " << reason;
            EXPECT_TRUE(p_isReady()) << p_request;
            // The same three texts are expected again for the next request. The message needs time
            // to go away, or CountTold would find two of them.
            Live(3.5);
        }
    };
    const auto isShown = [](const std::string& p_part) { return [p_part] { return Part(p_part).IsActive(); }; };
    const auto openTab = [this](const std::string& p_tab, const std::string& p_other)
    {
        // Visiting the other tab first makes the second tap a real change, even if p_tab is open
        // already. The names are captured by copy because the returned lambda outlives the
        // parameters.
        return [=, this]
        {
            TapPart("Tabs/" + p_other);
            TapPart("Tabs/" + p_tab);
        };
    };
    OpenGuilds();
    fail("team_suggest", isShown("Page/Search/List"), openTab("Search", "Create"));
    fail("team_top", isShown("Page/Ranking/List"), openTab("Ranking", "Create"));
    TapPart("Tabs/Search");
    Type("Page/Search/Input", "wet");
    fail("team_search", isShown("Page/Search/Search"), [this] { TapPart("Page/Search/Search"); });
    // A failed search says nothing about whether such a guild exists, so it must not look like an
    // empty result.
    EXPECT_FALSE(IsTold("No guild goes by that name.")) << "nobody knows";
    TapPart("Page/Search/Search");
    TapPart("Page/Search/List/Viewport/Content/GuildCell/Open");
    const std::string membership = "Page/GuildPage/Card/Membership";
    // The membership part stays visible while a request is pending, so the lock has to be checked
    // as well.
    const auto canJoin = [&] { return Part(membership).IsActive() && !Part(membership + "/Unavailable").IsActive(); };
    fail("team_join", canJoin, [&] { TapPart(membership); });
    TapPart("Tabs/Create");
    fail("team_create", isShown("Page/CreatePage/Create/Send"), [this] { Found("The Lanterns"); });

    // The same name is accepted now, so none of the three failures may have left a guild behind on
    // the server.
    Found("The Lanterns");
    ASSERT_TRUE(Session::UserCurrent()->Guild());
    Member bert(m_server->Address(), "Bert");
    EXPECT_EQ(bert.Join(Session::UserCurrent()->Guild()->ID()), 0);
    // Queued before the refresh, so that the member list read back already contains Bert, whom Act
    // needs in the second row.
    Quorvel::RequestManager::BatchEvent("team_accept", Value::Of({{"user_id", bert.m_id}}));
    Session::RefreshGuild(Session::UserCurrent()->Guild()->ID(), {}, false);
    Live(0.5);
    const auto members = isShown("Page/GuildPage/Members/Viewport/Content");
    fail("team_promote", members, [this] { Act("Promote"); });
    fail("team_kick", members, [this] { Act("Kick"); });
    // This promotion has to succeed, since the next step needs a rank that can be taken away.
    Act("Promote");
    fail("team_demote", members, [this] { Act("Demote"); });
    fail("team_quit", isShown(membership), [this] { LeaveGuild(); });
    TapPart("Tabs/Create");
    Type("Page/CreatePage/Edit/Message", "We meet at dusk");
    fail("team_edit", isShown("Page/CreatePage/Edit/Send"), [this] { SendForm("Edit"); });
}

TEST_F(GuildStory, AfterALostReplyTheNextTryShowsWhatWasDone)
{
    const auto guild = [] { return Session::UserCurrent()->Guild() != nullptr; };
    const auto session = Session::UserCurrent();
    /// Acts twice. The server does the first, but the game never hears of it.
    const auto actTwice = [&](const char* p_request, const std::function<void()>& p_act)
    {
        // The server handles the request but its reply is cut off. Both cuts must be used up by
        // the first p_act, because the second one expects a real answer.
        m_server->Control().Add({.m_request = p_request, .m_times = 2, .m_cut = 0});
        // Comparing with the earlier state lets one lambda serve both directions: founding turns
        // false into true, leaving turns true into false, each only after the second try.
        const bool before = guild();
        p_act();
        EXPECT_EQ(CountTold("The server can't be reached. Check your connection and try again."), 1) << p_request;
        EXPECT_EQ(guild(), before);
        Live(3.5);
        p_act();
        EXPECT_EQ(CountTold("Things have changed in the meantime. Please look again."), 1) << p_request;
        EXPECT_NE(guild(), before);
        EXPECT_EQ(Session::UserCurrent(), session);
    };
    OpenGuilds();
    TapPart("Tabs/Create");
    actTwice("team_create", [this] { Found("The Lanterns"); });
    EXPECT_EQ(TextOf("Page/GuildPage/Card/Name"), "The Lanterns");
    actTwice("team_quit", [this] { LeaveGuild(); });
    EXPECT_TRUE(Part("Page/Ranking/List").IsActive());
}

TEST_F(GuildStory, TwoCommandersKeepEachOthersSettings)
{
    Member bert(m_server->Address(), "Bert");
    EXPECT_EQ(bert.Found("The Lanterns", Value::Of({{"message", "We meet at dusk"}})), 0);
    Quorvel::RequestManager::BatchEvent("team_join", Value::Of({{"team_id", bert.Guild()["id"]}}));
    Quorvel::RequestManager::BatchSend();
    Live(0.5);
    const std::string ann = AuthenticationSystem::UserID();
    EXPECT_EQ(bert.About("accept", ann), 0);
    // The ranks are given one after the other, lieutenant first.
    for (const char* rank : {"lieutenant", "commander"})
        EXPECT_EQ(bert.About("promote", ann, rank), 0);
    OpenGuilds();
    // The form is opened while it still says "We meet at dusk". Bert's edit and the refresh then
    // arrive underneath it, and they must not count as a change of Ann's.
    TapPart("Tabs/Create");
    EXPECT_EQ(bert.Ask("edit", Value::Of({{"message", "We meet at dawn"}, {"complete_with_premium", true}})), 0);
    Session::RefreshGuild(Session::UserCurrent()->Guild()->ID(), {}, false);
    Live(0.5);
    const std::string form = "Page/CreatePage/Edit/";
    EXPECT_FALSE(Part(form + "Send/Ready").IsActive()) << "she has changed nothing";
    // She touches the condition only. If the form sent its old message along, Bert's "We meet at
    // dawn" would be overwritten.
    TapPart(form + "Condition/Next");
    SendForm("Edit");
    EXPECT_EQ(Session::UserCurrent()->Guild()->Message(), "We meet at dawn");
    EXPECT_NE(Session::UserCurrent()->Guild()->FilterLeagueNameKey(), "") << "hers is saved, too";

    TapPart("Tabs/Create");
    // The game is not told of the demotion, so the open form still lets her send. The server's
    // refusal has to lead back to the guild's card.
    EXPECT_EQ(bert.About("demote", ann, "lieutenant"), 0);
    TapPart(form + "Condition/Next");
    SendForm("Edit");
    EXPECT_EQ(TextOf("Page/GuildPage/Card/Name"), "The Lanterns") << "a lieutenant can't change the settings";
}

TEST_F(GuildStory, AGuildThatHasJustEndedOpensWithoutMembers)
{
    Player bert(m_server->Address());
    bert.Create("Bert");
    bert.Send("POST", "team/create", Value::Of({{"name", "The Lanterns"}, {"banner", 1}, {"symbol", 1}, {"complete_with_premium", true}}));
    OpenGuilds();
    TapPart("Tabs/Ranking");
    ASSERT_THAT(Rows("Page/Ranking/List"), testing::Contains("The Lanterns"));
    // Bert was the only member, so the guild ends with him, while the ranking loaded earlier still
    // shows its row.
    bert.Send("POST", "team/quit");
    // Index 3 is the fourth row, after the three guilds of the neighbours.
    Tap(*Part("Page/Ranking/List/Viewport/Content").ChildAt(3).Find("Open"));
    Live(0.5);
    EXPECT_THAT(Rows("Page/GuildPage/Members"), testing::IsEmpty());
    EXPECT_FALSE(Part("Page/GuildPage/Loading").IsActive());
}

TEST_F(GuildStory, ACommanderCanSaveOnlyWhatHasChanged)
{
    OpenGuilds();
    TapPart("Tabs/Create");
    Found("The Lanterns");
    const auto guild = [] { return Session::UserCurrent()->Guild(); };
    ASSERT_TRUE(guild());
    const std::string form = "Page/CreatePage/Edit/";
    const auto canSave = [&] { return Part(form + "Send/Ready").IsActive(); };
    // Sending leaves the form, so the tab is opened again before the button is checked against the
    // saved values.
    const auto save = [&]
    {
        SendForm("Edit");
        TapPart("Tabs/Create");
        EXPECT_FALSE(canSave()) << "it is saved";
    };
    TapPart("Tabs/Create");
    EXPECT_FALSE(canSave());
    // One step forward and one back gives the old value again. The button must follow the
    // comparison with the saved guild, not the mere fact that something was tapped.
    for (const char* const part : {"Symbol", "Banner"})
    {
        TapPart(form + part + "/Next");
        EXPECT_TRUE(canSave()) << part;
        TapPart(form + part + "/Before");
        EXPECT_FALSE(canSave()) << part << " is the old one again";
    }
    const int symbol = guild()->Symbol();
    TapPart(form + "Symbol/Next");
    save();
    EXPECT_NE(guild()->Symbol(), symbol);

    Type(form + "Message", "We meet at dusk");
    save();
    EXPECT_EQ(guild()->Message(), "We meet at dusk");
    // Clearing the message is a change like any other: the empty text has to be sent and stored,
    // not skipped as missing.
    Type(form + "Message", "");
    save();
    EXPECT_EQ(guild()->Message(), "");
}

// A status answer that was read before the founding arrives after it. The game must not take this
// older state for the newer one.
TEST_F(GuildStory, AnOlderAnswerDoesNotRemoveANewGuild)
{
    // Runs single frames without waiting for replies, and really sleeps so that the server gets
    // time to work. It gives up after 500 rounds, at least five seconds, so callers must check the
    // outcome themselves.
    const auto await = [this](const auto& p_condition)
    {
        for (int i = 0; i < 500 && !p_condition(i); ++i)
        {
            FrameWithoutReplies(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
    };
    m_server->Control().Add({.m_request = "team_status", .m_late = 1000});
    WorldmapPullSystem::Ask();
    await([](int p_frames) { return p_frames == 20; }); // the server has read the old state
    Quorvel::RequestManager::BatchEvent(
        "team_create", Value::Of({{"name", "The Lanterns"}, {"banner", 1}, {"symbol", 1}, {"complete_with_premium", true}}));
    Quorvel::RequestManager::BatchSend();
    await([](int) { return Session::UserCurrent()->Guild() != nullptr; });
    // Also catches an await that ran out without a guild.
    ASSERT_TRUE(Session::UserCurrent()->Guild());
    m_server->Control().ClearFaults();
    // Time for the delayed status to come in. It still knows of no guild, and the last check fails
    // if it wins.
    Live(0.5);
    EXPECT_TRUE(Session::UserCurrent()->Guild());
}

TEST_F(GuildStory, AnnPromotesBertAndDismissesHim)
{
    OpenGuilds();
    TapPart("Tabs/Create");
    Found("The Lanterns");
    Player bert(m_server->Address());
    const Value id = bert.Create("Bert")["id"];
    const Value guild = Session::UserCurrent()->Guild()->ID();
    bert.Send("POST", "team/join", Value::Of({{"team_id", guild}}));
    Quorvel::RequestManager::BatchEvent("team_accept", Value::Of({{"user_id", id}}));
    Session::RefreshGuild(guild.AsText(), {}, false);
    Live(0.5);
    ASSERT_THAT(Rows("Page/GuildPage/Members"), testing::ElementsAre("Ann", "Bert"));

    Act("Promote");
    EXPECT_EQ(Session::UserCurrent()->Guild()->Members()[1]->PermissionRank(), GuildPermissionRank::Lieutnant);
    // Ann's list still shows Bert, so she can dismiss someone who is already gone. Whatever the
    // server answers, the list must end up right.
    bert.Send("POST", "team/quit");
    Act("Kick");
    EXPECT_THAT(Rows("Page/GuildPage/Members"), testing::ElementsAre("Ann")) << "he was faster: the list says so";
}

TEST_F(GuildStory, AnnIsPromotedAndDismissedAndSeesItWithTheNextStatus)
{
    Member bert(m_server->Address(), "Bert");
    EXPECT_EQ(bert.Found("The Lanterns"), 0);
    Quorvel::RequestManager::BatchEvent("team_join", Value::Of({{"team_id", bert.Guild()["id"]}}));
    Quorvel::RequestManager::BatchSend();
    Live(0.5);
    const std::string ann = AuthenticationSystem::UserID();
    EXPECT_EQ(bert.About("accept", ann), 0);
    OpenGuilds();
    EXPECT_EQ(TextOf("Page/GuildPage/Card/Name"), "The Lanterns");
    EXPECT_FALSE(Part("Tabs/Create").IsActive()) << "a knight has nothing to set";
    PopupSystem::CloseAllPopups();
    for (const char* rank : {"lieutenant", "commander"})
        EXPECT_EQ(bert.About("promote", ann, rank), 0);
    // Nobody asked for a status since the promotion, so opening the window has to bring the new
    // rank by itself.
    OpenGuilds();
    EXPECT_TRUE(Part("Tabs/Create").IsActive());
    PopupSystem::CloseAllPopups();

    Tap(*m_world->Find("Interface/Chat"));
    Live(1);
    // Without this the check for the global chat below would prove nothing, as the chat might have
    // been there from the start.
    ASSERT_EQ(GameChat::currentChatType, ChatType::GuildChatType);
    EXPECT_EQ(bert.About("kick", ann), 0);
    WorldmapPullSystem::Ask();
    Live(1);
    EXPECT_TRUE(IsTold("You have been dismissed from your guild."));
    EXPECT_FALSE(Session::UserCurrent()->Guild());
    // The chat stays open through the dismissal. It has to change to the global channel and hide
    // the guild's tab while she is looking at it.
    ASSERT_TRUE(PopupSystem::PopupDisplayed("Chat"));
    EXPECT_EQ(GameChat::currentChatType, ChatType::GlobalChatType);
    EXPECT_FALSE(PopupPart("Window/Frame/Tabs/Guild").IsActive());
}
