/*
 * Builds guilds from JSON replies and checks which fields may be missing, how members are sorted
 * and ranked, and how chat notices reach a guild. The tests share a small valid guild with the id
 * "g1", to which each adds the fields it is about. Whether a guild is the player's own depends on
 * the player's state at the moment of parsing, so the order of parsing and SetGuild matters in the
 * last test.
 */
#include "social/Guild.h"

#include "session/SessionFixture.h"
#include "social/GuildEvents.h"

class GuildTest : public SessionFixture
{
public:
    // p_more is pasted in before the closing brace, so it has to begin with a comma. The symbol is
    // a text on purpose: numbers may come in either form.
    static std::shared_ptr<Guild> Parse(const std::string& p_more = {}, bool p_userGuild = false)
    {
        return Guild::ParseGuild(ReadJson(R"({"id": "g1", "name": "Owls", "banner": 3, "symbol": "2")" + p_more + "}").m_value,
                                 p_userGuild);
    }
};

TEST_F(GuildTest, OptionalFieldsMayBeMissing)
{
    const auto guild = Parse(R"(, "position": null, "message": null, "members": null)");
    ASSERT_TRUE(guild);
    EXPECT_EQ(guild->Banner(), 3);
    EXPECT_EQ(guild->Symbol(), 2);
    EXPECT_EQ(guild->Position() + guild->Trophies() + guild->Size(), 0);
    EXPECT_TRUE(guild->Members().empty() && guild->Message().empty());

    // In turn: no symbol, a null id, a banner that is no number, a name that is a list, and no
    // object at all. Each gives null instead of a half-filled guild.
    for (const char* const bad :
         {R"({"id": "g1", "name": "Owls", "banner": 3})", R"({"id": null, "name": "Owls", "banner": 3, "symbol": 1})",
          R"({"id": "g1", "name": "Owls", "banner": "red", "symbol": 1})", R"({"id": "g1", "name": ["Owls"], "banner": 1, "symbol": 1})",
          "3"})
        EXPECT_FALSE(Guild::ParseGuild(ReadJson(bad).m_value, true)) << bad;
}

TEST_F(GuildTest, MembersAreSortedAndBadOnesLeftOut)
{
    // Members without a rank or with unreadable trophies are dropped, and so is the plain 7. The
    // rest go by trophies, highest first: 300 (sent as text), 50, 10.
    const auto guild = Parse(R"(, "members": [{"id": "a", "nick": "A", "trophies": 10, "rank": "lieutenant"},
        {"id": "b", "nick": "B", "trophies": "300", "rank": "Lieutenant", "active": "True"}, {"id": "x", "nick": "X", "trophies": 9},
        {"id": "y", "nick": "Y", "trophies": "many", "rank": "knight"}, 7,
        {"id": "c", "nick": "C", "trophies": 50, "rank": "commander", "active": false}])");
    ASSERT_TRUE(guild);
    ASSERT_EQ(guild->Members().size(), 3u);
    const Guild::Member &b = *guild->Members()[0], &c = *guild->Members()[1], &a = *guild->Members()[2];
    EXPECT_EQ(b.Nick() + c.Nick() + a.Nick(), "BCA");
    EXPECT_EQ(b.PermissionRank(), GuildPermissionRank::Knight) << "only the exact text names a rank";
    EXPECT_EQ(a.PermissionRank(), GuildPermissionRank::Lieutnant);
    EXPECT_TRUE(b.Ranked());
    // Ranked follows the field "active": the text "True" counts, while false and a missing field
    // don't.
    EXPECT_FALSE(c.Ranked() || a.Ranked());

    // The ranks rise from Knight over Lieutnant to Commander. At either end the rank stays as it
    // is, and the permission check refuses that step.
    EXPECT_EQ(b.PromotedRank(), GuildPermissionRank::Lieutnant);
    EXPECT_EQ(c.PromotedRank(), GuildPermissionRank::Commander);
    EXPECT_EQ(b.DemotedRank(), GuildPermissionRank::Knight);
    EXPECT_EQ(c.DemotedRank(), GuildPermissionRank::Lieutnant);
    EXPECT_FALSE(c.CanBeAffectedBy(GuildPermissions::Promote) || b.CanBeAffectedBy(GuildPermissions::Demote));
    EXPECT_TRUE(c.CanBeAffectedBy(GuildPermissions::Kick));
}

TEST_F(GuildTest, ChatNoticesUpdateThePlayersOwnGuild)
{
    const auto updates = Counter<GuildUpdateEvent>::Make();
    // Parsed before the player has a guild, so it isn't the player's own, and it stays that way
    // although its id will match later.
    const auto other = Parse();
    EXPECT_FALSE(other->IsUserGuild());
    Player().SetGuild(Parse({}, true));
    // The flag marks this guild as the player's own. The next one is parsed without the flag and
    // is recognized by its id.
    const auto own = Parse();
    EXPECT_TRUE(own->IsUserGuild()) << "the ids are the same";
    EXPECT_EQ(updates->Take(), 3);

    NotificationSystem::Publish(ChatMessageEvent{nullptr, ChatMessageType::shareReplay});
    // Messages that don't concern the members must leave the list as it is; the demotion below
    // makes it out of date.
    NotificationSystem::Publish(ChatMessageEvent{nullptr, ChatMessageType::unknown});
    EXPECT_FALSE(own->NeedMemberUpdate());
    NotificationSystem::Publish(ChatMessageEvent{nullptr, ChatMessageType::demote});
    EXPECT_TRUE(own->NeedMemberUpdate());
    EXPECT_FALSE(other->NeedMemberUpdate());
}
