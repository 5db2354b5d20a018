/*
 * Feeds server replies to the ParserUser functions and checks what they change in the player, the
 * stored credentials and the token, and what they tell their handler. Parse runs one parser and
 * insists on exactly one answer, while LoginOrder records the events raised along the way. Several
 * tests load a fresh User afterwards, because what was saved locally can differ from what is in
 * memory.
 */
#include "net/parser/ParserUser.h"

#include "session/SessionFixture.h"
#include "social/Guild.h"
#include "social/UserProfile.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

/// Writes down in which order the player's data and the sign-in are announced.
class LoginOrder : public Object,
                   public Hears<LoginOrder, UserUpdateEvent, UserLoginEvent>
{
public:
    void HandleEvent(const UserUpdateEvent&) { m_order += "user "; }
    // Looks at the login state while the event is being delivered: a "?" in the order means that
    // the sign-in was announced before the player was marked as logged in.
    void HandleEvent(const UserLoginEvent&) { m_order += Session::UserCurrent()->LoginState() == LoginStatus::IsLogged ? "login " : "?"; }
    std::string m_order;
};

class ParserUserTest : public SessionFixture
{
public:
    // Subscribes by plain pointer; m_order is initialised before this body runs and keeps the
    // listener alive as long as the fixture.
    ParserUserTest() { NotificationSystem::Subscribe(m_order.get()); }

    // The result is checked as soon as the parser returns, so the handler has to be called before
    // that, and it writes to a local that is gone later. A parser that never answers fails the
    // test and counts as false, so the caller can go on.
    bool Parse(RequestParser p_parser, const Value& p_reply)
    {
        std::optional<bool> success;
        p_parser(p_reply,
                 [&](const Value&, bool p_success)
                 {
                     EXPECT_FALSE(success) << "told twice";
                     success = p_success;
                 });
        EXPECT_TRUE(success) << "never told";
        return success.value_or(false);
    }
    bool Parse(RequestParser p_parser, const char* p_reply) { return Parse(p_parser, ReadJson(p_reply).m_value); }

    const std::shared_ptr<LoginOrder> m_order = std::make_shared<LoginOrder>();
};

TEST_F(ParserUserTest, LoginFillsThePlayerAndKeepsTheCredentials)
{
    // Both session_get and login get this same reply, so the difference in stored credentials
    // comes from the parser and not from the data. The id is a number here and is kept as the text
    // "12".
    constexpr const char* kReply = R"({"token": "t-1", "id": 12, "password": "secret", "money": {"Premium": 7, "Freemium1": 300}, "user": {
        "nick": "Robin", "can_edit_nick": "True", "features": ["second_training_unit"], "tutorial_completed": ["camp", "account_creation"],
        "unlocked": {"turtles": 2}, "master_lock_level": 5, "trophies": 40, "last_replay_watched_at": 99, "globalchat_channel_url": "chat",
        "team": {"id": "g", "name": "Oaks", "banner": 1, "symbol": 2, "rank": "lieutenant"}}})";
    EXPECT_TRUE(Parse(&ParserUser::session_get, kReply));
    EXPECT_EQ(AuthenticationSystem::UserID(), "") << "an old session brings no credentials";
    EXPECT_EQ(m_order->m_order, "user login ");

    // Restarts between the two halves and empties the record, so that the login is judged by its
    // own events.
    Session::Reboot(true, true, true);
    m_order->m_order.clear();
    EXPECT_TRUE(Parse(&ParserUser::login, kReply));
    EXPECT_EQ(m_order->m_order, "user login ");
    EXPECT_EQ(RequestManager::Instance().Token(), "t-1");
    EXPECT_EQ(AuthenticationSystem::UserID(), "12");
    EXPECT_EQ(AuthenticationSystem::UserPassword(), "secret");
    EXPECT_EQ(Player().NickName(), "Robin");
    EXPECT_TRUE(Player().CanEditNickName());
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Premium), 7);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), 300);
    EXPECT_THAT(Player().m_features, ElementsAre("second_training_unit"));
    EXPECT_THAT(Player().m_tutorialCompleted, ElementsAre("camp", "account_creation"));
    EXPECT_EQ(Player().TutoState(), TutorialState::Done);
    EXPECT_EQ(Player().MasterLockLevel(), 5);
    EXPECT_EQ(Player().Trophies(), 40);
    EXPECT_EQ(Player().m_replayTimestampLastReceived, 99);
    EXPECT_EQ(Player().m_globalChatChannel, "chat");
    EXPECT_EQ(Player().Guild()->Name(), "Oaks");
    EXPECT_EQ(Player().GuildPermissionRank(), GuildPermissionRank::Lieutnant);

    AuthenticationSystem::SetUserID({});
    RequestManager::Instance().SetToken({});
    // Loads through a new User after the id and the token were emptied in memory, so both can have
    // come from local storage alone.
    User().LoadLocal();
    EXPECT_EQ(AuthenticationSystem::UserID(), "12") << "from the account's file";
    EXPECT_EQ(RequestManager::Instance().Token(), "t-1") << "from the preferences";

    // Puts null, an empty text, a list and a dictionary in turn in the place of both id and
    // password. None of them may overwrite the saved pair. The doubled braces are literal ones for
    // fmt, and {0} is filled in twice.
    for (const char* nothing : {"null", R"("")", "[]", "{}"})
        Parse(&ParserUser::login, fmt::format(R"({{"token": "t-2", "id": {0}, "password": {0}}})", nothing).c_str());
    // Empties the pair in memory first; otherwise the check below could pass without anything
    // having been read back.
    AuthenticationSystem::SetUserID({});
    AuthenticationSystem::SetUserPassword({});
    Parse(&ParserUser::session_get, R"({"token": "t-2"})");
    User().LoadLocal();
    EXPECT_EQ(AuthenticationSystem::UserID() + AuthenticationSystem::UserPassword(), "12secret") << "they are still known";

    // Missing numbers fall back to their defaults, the lock level from 5 to 2 and the trophies
    // from 40 to 0, while a null list of features or a null team leaves the earlier one in place.
    Parse(&ParserUser::login, R"({"token": "t-2", "user": {"features": null, "team": null}})");
    EXPECT_EQ(Player().MasterLockLevel(), 2);
    EXPECT_EQ(Player().Trophies(), 0);
    EXPECT_EQ(Player().m_features.size(), 1u);
    EXPECT_NE(Player().Guild(), nullptr);
}

TEST_F(ParserUserTest, AnotherAccountHasReadNothingInTheChat)
{
    constexpr const char* kReply = R"({{"token": "t", "id": "{}", "password": "secret"}})";
    Parse(&ParserUser::login, fmt::format(kReply, "Robin's").c_str());
    Player().m_chatTimestamp = 11;
    Player().m_chatMessage = "m-1";
    // The same id again must leave the chat marks alone; the next login, with another id, resets
    // them.
    Parse(&ParserUser::login, fmt::format(kReply, "Robin's").c_str());
    EXPECT_EQ(Player().m_chatMessage, "m-1");
    Parse(&ParserUser::login, fmt::format(kReply, "Marian's").c_str());
    // A new User shows what was stored for the second account: had the marks of the first been
    // kept, 11 and "m-1" would turn up here.
    User next;
    next.LoadLocal();
    EXPECT_EQ(next.m_chatTimestamp, 0);
    EXPECT_EQ(next.m_chatMessage, "");
}

TEST_F(ParserUserTest, CreationBringsTheFirstPlans)
{
    // An empty list of plans and a bare number for the map do not make the reply incomplete; the
    // player is still created and logged in.
    EXPECT_TRUE(
        Parse(&ParserUser::user_create, R"({"token": "t", "id": "a", "password": "b", "user": {}, "battle_plans": [], "world_map": 3})"));
    EXPECT_EQ(AuthenticationSystem::UserPassword(), "b");
    EXPECT_EQ(m_order->m_order, "user login ");
}

TEST_F(ParserUserTest, HandlersHearWhetherTheReplyIsComplete)
{
    // The replies without a token fail for the three parsers that sign in, even when an id and a
    // password are present. Some parsers accept null because they need nothing from the reply, and
    // the content parsers also succeed on entries of the wrong kind. The client's address must not
    // be empty, and a profile without an id is refused.
    const struct
    {
        RequestParser m_parser;
        const char* m_reply;
        bool m_success;
    } cases[] = {
        {&ParserUser::session_get, "{}", false},
        {&ParserUser::login, R"({"id": "thief", "password": "x"})", false},
        {&ParserUser::user_create, "null", false},
        {&ParserUser::user_money_get, "{}", false},
        {&ParserUser::user_money_get, R"({"money": {"Premium": 3}})", true},
        {&ParserUser::user_get, R"({"user": {"nick": "Robin"}})", false},
        {&ParserUser::user_trophies, "null", true},
        {&ParserUser::user_update, "null", true},
        {&ParserUser::tutorial_update, "null", true},
        {&ParserUser::client, R"({"env": "dev", "api_url": "http://a"})", true},
        {&ParserUser::client, R"({"env": "dev", "api_url": ""})", false},
        {&ParserUser::third_party_authentication_check, "null", true},
        {&ParserUser::third_party_authentication_connect, "{}", true},
        {&ParserUser::third_party_authentication_connect, "null", true},
        {&ParserUser::third_party_authentication_connect, R"({"nick": "Robin"})", false},
        {&ParserUser::content_revision_exchange_rate, "null", true},
        {&ParserUser::content_revision_league, R"({"data": [3]})", true},
        {&ParserUser::content_revision_unit, R"({"data": [3]})", true},
        {&ParserUser::content_revision_conquest_reward, R"({"conquest:pvp": {"wood": 3}})", true},
        {&ParserUser::content_revision_team, R"({"data": 3})", true},
        {&ParserUser::content_revision_settings, R"({"polling_data": {}, "polling_plan_update": []})", true},
    };
    for (const auto& [parser, reply, success] : cases)
        EXPECT_EQ(Parse(parser, reply), success) << reply;
    // The refused login carried the id "thief"; it must not have been stored, so a reply has to be
    // judged before its credentials are taken.
    EXPECT_EQ(AuthenticationSystem::UserID(), "");
    EXPECT_NE(Player().LoginState(), LoginStatus::IsLogged);
    EXPECT_EQ(m_order->m_order, "") << "nothing of the player has changed";

    // The same parser took null above without an event; with a number in the reply it updates the
    // player and announces it, but no login.
    Parse(&ParserUser::user_trophies, R"({"trophies": 12})");
    EXPECT_EQ(Player().Trophies(), 12);
    EXPECT_EQ(m_order->m_order, "user ");
}

TEST_F(ParserUserTest, TheProfileTakesThePlaceOfItsData)
{
    const Value reply = ReadJson(R"({"user": {"id": "7", "nick": "Robin"}})").m_value;
    // Passes the Value itself and not its text, because the parser replaces the "user" member
    // inside the reply, and the test needs that same reply to see the profile.
    EXPECT_TRUE(Parse(&ParserUser::user_get, reply));
    ASSERT_NE(reply["user"].As<UserProfile>(), nullptr);
    EXPECT_EQ(reply["user"].As<UserProfile>()->m_nick, "Robin");
}
