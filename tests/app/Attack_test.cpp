// Attacks begin while the server refuses, is slow or sends nonsense. After a failure the player is back in the camp, with the money that
// the server states.
#include "app/GameFixture.h"
#include "army/Army.h"
#include "engine/ui/text/Text.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/popup/PopupSystem.h"
#include "world/CampaignStage.h"
#include "world/Outpost.h"
#include "world/PVEStage.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"
#include "world/attack/BattleLaunch.h"

#include <gmock/gmock.h>

namespace
{
// Launches each kind of attack against a server with a prepared fault and checks where the player
// ends up. The table of kinds supplies the request to disturb, the target and the replies that
// can't start a battle. TryWith adds the fault, starts a BattleLaunch and leaves the check to
// ExpectBackInTheCamp, which also lifts the faults and compares the money with the server's file.
// The fault has to be in place before the launch, because the launch sends its requests by itself.
struct Kind
{
    const char* m_name;
    // Names the request that starts the battle; the faults use the same name to pick their victim.
    const char* m_request;
    // Called anew for each launch, so the target comes from the session as it is at that moment.
    std::shared_ptr<IBattle> (*m_target)();
    const char* m_id;
    std::vector<const char*> m_brokenReplies; ///< replies that can't start a battle
};

// Looks nothing up: it builds a new outpost with a tax of 50. The owner's name alone separates the
// two conquest kinds, which expect different requests for the same map.
std::shared_ptr<IBattle> FindOutpost(const char* p_map, bool p_owned)
{
    OutpostState state{.m_nameKey = p_map, .m_battleTax = Price(CurrencyType::Freemium1, 50)};
    if (p_owned)
        state.m_ownerName = "Mira";
    return std::make_shared<Outpost>(state);
}

// Tests pick entries by index, 0 for the campaign and 2 for the raid on a player, so new kinds
// belong at the end. The broken replies are JSON texts that become the value of "success" in the
// server's answer.
const Kind kKinds[] = {
    {"campaign", "campaign_start_battle", [] { return std::shared_ptr<IBattle>(Session::CampaignCurrent()); }, "stage.ford", {"{}"}},
    {"raid on robbers",
     "raid_pve_start_battle",
     [] { return std::shared_ptr<IBattle>(StagesContainer::PVEStages().at(0)); },
     "raid.poachers",
     {"{}"}},
    {"raid on a player",
     "raid_pvp_start_battle",
     [] { return std::shared_ptr<IBattle>(std::make_shared<PVPStage>(3, "Mira", "plan", nullptr, Price(CurrencyType::Freemium1, 30))); },
     "plan",
     {R"({"game_id": "1"})", R"({"game_id": "1", "battle_plan": "nonsense"})",
      R"({"game_id": "1", "battle_plan": {"outpost_name_key": "MapNowhere", "squads": []}})"}},
    {"conquest from robbers",
     "conquest_pve_start_battle",
     [] { return FindOutpost("MapQuarry", false); },
     "MapQuarry",
     {R"({"game_id": "1"})", R"({"game_id": "1", "pve_plan_name_key": "conquest.nowhere"})"}},
    {"conquest from a player",
     "conquest_pvp_start_battle",
     [] { return FindOutpost("MapQuarry", true); },
     "MapQuarry",
     {R"({"game_id": "1", "battle_plan": {"outpost_name_key": "MapNowhere", "squads": []}})"}}};

class AttackTest : public GameFixture
{
protected:
    // Uses EXPECT_TRUE because the ASSERT macros return from their function and so can't be used
    // in a constructor.
    AttackTest()
    {
        const auto player = NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        Live(1);
    }

    // TryWith drops the returned launch at once, so a launch can't rely on its caller to keep it
    // alive while it waits for the server.
    static std::shared_ptr<BattleLaunch> Launch(const Kind& p_kind)
    {
        const auto launch = std::make_shared<BattleLaunch>(p_kind.m_target(), p_kind.m_id);
        launch->Start(false);
        return launch;
    }

    /// Expects the camp without a black screen. Then ends the server's faults, requests the money, and expects the server's balance.
    void ExpectBackInTheCamp()
    {
        // The fade may take some frames to clear. After 50 of them the check below fails, so a
        // screen that stays black doesn't hang the test.
        for (int i = 0; i < 50 && CameraFade::Loading(); ++i)
            Frame();
        EXPECT_FALSE(CameraFade::Loading()) << "the screen stays black";
        EXPECT_EQ(m_world->ActiveScene(), "CampScene");
        EXPECT_FALSE(Session::BattleCurrent());
        // Faults with m_times = -1 outlast a single request, so they must be gone before the bank
        // is asked again and before the next attempt.
        m_server->Control().ClearFaults();
        PopupSystem::CloseAllPopups();
        Session::RefreshBank();
        Live(0.3);
        // Reads the balance from the server's own file, independent of what the game believes.
        // Taking the first account is enough, as the constructor makes a single player.
        const Value accounts = Server::ReadContentFile(m_folder / "accounts.json");
        EXPECT_EQ(Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1),
                  accounts[Server::kAccounts].Members().begin()->second["money"]["Freemium1"].AsInt());
    }

    void TryWith(const Kind& p_kind, Server::Fault p_fault, const char* p_what)
    {
        // Puts the kind and the fault in front of each failure message below, for example
        // "campaign: refused".
        SCOPED_TRACE(std::string(p_kind.m_name) + ": " + p_what);
        m_server->Control().Add(std::move(p_fault));
        Launch(p_kind);
        // Shows that the launch really began. Without this check, an attack that never started
        // would pass the return to the camp as well.
        EXPECT_TRUE(CameraFade::Loading());
        ExpectBackInTheCamp();
    }
};

TEST_F(AttackTest, ReturnsToTheCampAfterEveryBadAnswer)
{
    for (const Kind& kind : kKinds)
    {
        const std::string request = kind.m_request;
        TryWith(kind, {.m_request = request, .m_item = Server::ItemFailure{-1, request, 409, "no"}}, "refused");
        TryWith(kind, {.m_request = request, .m_item = Server::ItemFailure{-1, request, 417, "taken"}}, "somebody was faster");
        TryWith(kind, {.m_request = request, .m_status = 500}, "an error");
        // The fault stays for repeated attempts too, so a retry can't rescue the launch.
        TryWith(kind, {.m_request = request, .m_times = -1, .m_cut = 0}, "each connection ends");
        TryWith(kind, {.m_request = request, .m_body = "<html>"}, "another server answers");
        // Doubled braces stand for single ones in fmt. The reply {} therefore becomes [{"success":
        // {}}, {"success": {}}], where the second element answers the other request of the batch.
        for (const char* const reply : kind.m_brokenReplies)
            TryWith(kind, {.m_request = request, .m_body = fmt::format(R"([{{"success": {}}}, {{"success": {{}}}}])", reply)}, reply);
    }
}

TEST_F(AttackTest, APlanBehindTheMapStaysOpenWhenTheOpponentsMapIsUnknown)
{
    const auto plan = std::make_shared<Army>(Session::FindMap("MapMeadow"));
    // Set before the launch, so that the failed attack has a plan under edit that it could lose.
    // The last line of the test expects the very same object, not an equal one.
    Session::SetPassiveArmyCurrentlyEdited(plan);
    const std::string reply = R"([{"success": {"game_id": "1", "battle_plan": {"outpost_name_key": "MapNowhere", "squads": []}}}])";
    TryWith(kKinds[2], {.m_request = "raid_pvp_start_battle", .m_body = reply}, "a plan of nowhere");
    EXPECT_EQ(Session::PlanEdited(), plan);
}

TEST_F(AttackTest, AnArmyThatCantBeSavedCostsNothing)
{
    for (const Server::Fault& fault :
         {Server::Fault{.m_request = "army_update", .m_item = Server::ItemFailure{-1, "army_update", 409, "no"}},
          Server::Fault{.m_request = "army_update", .m_times = -1, .m_cut = 0}})
    {
        const int gold = Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1);
        // The army is sent ahead of the battle only when it is marked as changed. Without the mark
        // there would be no army_update, and the fault would never strike.
        Session::UserCurrent()->ActiveArmy()->SetDirty(true);
        TryWith(kKinds[0], fault, "the army");
        // TryWith has already matched the game's gold with the server's; this adds that neither
        // side took the price.
        EXPECT_EQ(Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1), gold);
    }
}

TEST_F(AttackTest, ShowsWhenTheServerIsSlow)
{
    const auto words = [this] { return m_world->Find("FadeEffect/Info/Loading/Label")->GetComponent<Text>()->m_text; };
    const std::string request = kKinds[0].m_request;
    // The delay is far longer than the 50 frames below, so the answer stays out until the faults
    // are cleared.
    m_server->Control().Add({.m_request = request, .m_delay = 1000});
    Launch(kKinds[0]);
    // Ten frames count as a second. The text is checked after 20 frames and again after 30 more,
    // so the change has to fall between the second and the fifth second.
    for (const auto& [seconds, text] : {std::pair(2, "Loading…"), std::pair(3, "Waiting for the server…")})
    {
        for (int i = 0; i < seconds * 10; ++i)
            FrameWithoutReplies();
        EXPECT_EQ(words(), text);
    }
    m_server->Control().ClearFaults();
    Live(2);
    EXPECT_EQ(m_world->ActiveScene(), "MapFord");
    // The notice about the server must not remain for the next time the screen goes dark.
    EXPECT_EQ(words(), "Loading…");
}

TEST_F(AttackTest, AnAcceptedBattleBeginsAlthoughALaterRequestOfTheBatchFails)
{
    Session::UserCurrent()->ActiveArmy()->SetDirty(true);
    TakeRequests();
    // Only the second request of the batch fails; the start of the battle in the same batch
    // succeeds.
    m_server->Control().Add({.m_request = "campaign_start_battle", .m_item = Server::ItemFailure{-1, "user_money_get", 500, "no"}});
    const auto target = Launch(kKinds[0])->Battle();
    Live(2);
    // The army goes alone and first, then the battle together with the money, and finally the
    // money once more by itself because its first answer was an error.
    EXPECT_THAT(TakeRequests(), testing::ElementsAre("army_update", "campaign_start_battle user_money_get", "user_money_get"));
    EXPECT_EQ(m_world->ActiveScene(), "MapFord");
    EXPECT_EQ(Session::BattleCurrent(), target);
    EXPECT_FALSE(Session::GameId().empty());
}
} // namespace
