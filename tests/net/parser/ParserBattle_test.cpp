/*
 * Feeds hand-written JSON replies to the start-battle parsers and checks what they leave in
 * Session and in the raid stage that the fixture has made current. Parse hands back the success
 * flag that a parser gives to its callback. What one reply sets stays for the next one in the same
 * test, so the order of the replies matters.
 */
#include "net/parser/ParserBattle.h"

#include "army/ArmyFixture.h"
#include "plan/replay/ReplayUploadInfo.h"
#include "world/PVPStage.h"

namespace
{
class ParserBattleTest : public ArmyFixture
{
protected:
    ParserBattleTest() { Session::SetBattleCurrent(m_raid); }

    static bool Parse(RequestParser p_parser, const std::string& p_json)
    {
        std::optional<bool> answer;
        p_parser(ReadJson(p_json).m_value, [&](const Value&, bool p_success) { answer = p_success; });
        // Throws if the parser has not called back by now, so a parser that stays silent or
        // answers late fails the test instead of passing for a refusal.
        return answer.value();
    }
    const std::shared_ptr<PVPStage> m_raid = std::make_shared<PVPStage>(1, "somebody", "plan", nullptr, Price());
};

TEST_F(ParserBattleTest, AnotherPlayersPlanDefends)
{
    EXPECT_TRUE(Parse(ParserBattle::raid_pvp_start_battle, R"({"battle_plan": {"squads": []}, "owner": "Ada", "game_id": 12})"));
    ASSERT_TRUE(Session::OpponentArmyCurrent());
    EXPECT_EQ(Session::OpponentArmyCurrent()->m_ownerName, "Ada");
    EXPECT_EQ(m_raid->GetName(), "Ada");
    EXPECT_EQ(Session::GameId(), "12");

    // This reply names no owner, yet it succeeds and the stage keeps its name.
    EXPECT_TRUE(Parse(ParserBattle::raid_pvp_start_battle, R"({"battle_plan": {"squads": []}, "game_id": 12})"));
    EXPECT_EQ(m_raid->GetName(), "Ada") << "as the map has named him";

    // Keeps the pointer itself: a refused reply must leave the very same army in place, not an
    // equal one, and its game_id 13 must not replace 12.
    const auto before = Session::OpponentArmyCurrent();
    EXPECT_FALSE(Parse(ParserBattle::conquest_pvp_start_battle, R"({"battle_plan": "nonsense", "game_id": 13})"));
    EXPECT_FALSE(Parse(ParserBattle::campaign_start_battle, "{}"));
    EXPECT_EQ(Session::OpponentArmyCurrent(), before);
    EXPECT_EQ(Session::GameId(), "12");
}

TEST_F(ParserBattleTest, TellsWhereTheRecordingGoes)
{
    EXPECT_TRUE(Parse(ParserBattle::raid_pve_start_battle, R"({"game_id": "1", "upload_url": "http://here", "upload_file_name": "a.gz"})"));
    EXPECT_TRUE(Parse(ParserBattle::campaign_start_battle, R"({"game_id": "2"})"));
    ASSERT_TRUE(Session::ReplayUploadInfo()) << "a reply without a target keeps the last one";
    EXPECT_EQ(Session::ReplayUploadInfo()->m_uploadURL, "http://here");
    EXPECT_EQ(Session::ReplayUploadInfo()->m_uploadFileName, "a.gz");
}
} // namespace
