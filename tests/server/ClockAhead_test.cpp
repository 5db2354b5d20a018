// The computer's clock ran three days ahead while Anna played, and was then corrected. What she began doesn't take three days longer.
#include "server/GameData.h"
#include "server/ServerFixture.h"

#include <gmock/gmock.h>

namespace
{
// Lets Anna begin things while the server's clock is 72 hours ahead, then sets it right and checks
// that they end after their usual time. The member m_now holds the correct time: the constructor
// adds kAhead to it for the server, Correct() drops the lead, and Wait() moves both on. Besides
// playing on, a test can search the stored account for times that still lie too far ahead.
constexpr std::int64_t kMinute = 60, kHour = 3600, kAhead = 72 * kHour;

class ClockAheadTest : public ServerFixture
{
protected:
    ClockAheadTest()
    {
        // The account is made before the clock jumps, so only what Anna does afterwards carries
        // wrong times.
        m_player.Create("Anna");
        m_server->Clock().Set(m_now + kAhead);
    }
    void Correct() { m_server->Clock().Set(m_now); }
    // Also advances m_now, from which FarTimes() measures. It sets the absolute time, so a call
    // before Correct() would end the lead as well.
    void Wait(std::int64_t p_seconds) { m_server->Clock().Set(m_now += p_seconds); }

    Value Get(const char* p_path) { return m_player.Send("GET", p_path)["success"]; }
    void Do(const char* p_path, const char* p_body)
    {
        const Value reply = m_player.Send("POST", p_path, ReadJson(p_body).m_value);
        EXPECT_TRUE(reply.Has("success")) << p_path << WriteJson(reply);
    }
    void Fight(const std::string& p_kind, const char* p_target, int p_points)
    {
        const Value begun = m_player.Send("POST", p_kind + "/start-battle", ReadJson(p_target).m_value);
        ASSERT_TRUE(begun.Has("success")) << p_kind << WriteJson(begun);
        // The reply to the start already has the game_id, so it serves as the report once the
        // points are added.
        Value report = begun["success"];
        report.Set("control_points_secured", p_points);
        EXPECT_TRUE(m_player.Send("POST", p_kind + "/battle-result", report).Has("success")) << p_kind;
    }
    int Gold() { return Get("user/money-get")["money"]["Freemium1"].AsInt(); }

    /// The paths of stored times that delay something by more than a day.
    std::vector<std::string> FarTimes()
    {
        std::vector<std::string> far;
        Collect(Server::ReadContentFile(m_folder / "accounts.json"), "", far);
        return far;
    }

    std::int64_t m_now = m_server->Clock().Now();
    Player m_player = NewPlayer();

private:
    void Collect(const Value& p_value, const std::string& p_path, std::vector<std::string>& p_far) const
    {
        // A three-minute timer begun under the wrong clock ends 72 hours and 3 minutes from m_now,
        // far beyond this limit. A time exactly 24 hours away still passes.
        constexpr std::int64_t kLongest = 24 * kHour;
        if (p_value.IsNumber() && p_value.AsLong() > m_now + kLongest)
            p_far.push_back(p_path);
        // Goes through dictionaries here and lists below, and tests numbers under nearly all keys,
        // so a new timer is found without being named here. List entries share their list's path.
        for (const auto& [key, value] : p_value.Members())
            if (key != "started_at" && key != "created_at") // in an account, they delay only news
                Collect(value, p_path + "/" + key, p_far);
        for (const Value& value : p_value.Items())
            Collect(value, p_path, p_far);
    }
};

TEST_F(ClockAheadTest, RunningTimersEndNoLaterThanIfStartedNow)
{
    Do("mines/harvest", R"({"index":0,"resource_type":"Freemium1"})");
    Do("mines/upgrade", R"({"level":2,"index":0,"resource_type":"Freemium1"})");
    Do("heroes/upgrade", R"({"evolution_name_key":"leadership_peasant_3","hero_name_key":"unit.dwarf.name"})");
    // Counted before the raid, to see later whether the map has as many robbers again.
    const std::size_t robbers = Get("world-map/get")["world_map"]["pve_locations"].Size();
    Fight("raid-pve", R"({"stage_name_key":"raid.poachers"})", 2);
    Fight("conquest-pve", R"({"outpost_name_key":"MapFord"})", 3);
    Fight("conquest-pvp", R"({"outpost_name_key":"MapQuarry"})", 0);

    Correct();
    // The replies are dropped: the requests only give the server occasion to bring the stored
    // times in line.
    for (const char* const request : {"mines/get", "heroes/get", "troops/get", "league/get", "world-map/get", "mission/status"})
        Get(request);
    EXPECT_THAT(FarTimes(), testing::IsEmpty());

    Wait(3 * kMinute);
    EXPECT_EQ(Get("mines/get")["mines"][0]["level"].AsInt(), 2);
    // The same dwarf begins another training, which shows that the first one is over.
    Do("heroes/upgrade", R"({"evolution_name_key":"leadership_archer_2","hero_name_key":"unit.dwarf.name"})");
    Wait(30 * kMinute);
    const int gold = Gold();
    Do("mines/harvest", R"({"index":0,"resource_type":"Freemium1"})");
    // If the harvest's time still lay three days ahead, the mine would have nothing to give after
    // 33 minutes.
    EXPECT_GT(Gold(), gold + 1000);
    EXPECT_EQ(Get("world-map/get")["world_map"]["pve_locations"].Size(), robbers);
    Fight("conquest-pvp", R"({"outpost_name_key":"MapQuarry"})", 3);
}

TEST_F(ClockAheadTest, AFinishedTrainingStaysFinished)
{
    Do("heroes/upgrade", R"({"evolution_name_key":"leadership_peasant_3","hero_name_key":"unit.dwarf.name"})");
    // The training ends while the clock is still ahead, and the next request lets the server
    // notice it.
    m_server->Clock().Set(m_now + kAhead + 3 * kMinute);
    Get("heroes/get");
    Correct();
    // No time passes after the correction. The end of the first training now lies in the future,
    // and must still count as past.
    Do("heroes/upgrade", R"({"evolution_name_key":"leadership_archer_2","hero_name_key":"unit.dwarf.name"})");
}

TEST_F(ClockAheadTest, TheShieldAfterARaidLastsNoLongerThanUsual)
{
    ChangeAccount([&](Value& p_anna) { p_anna.Set("shielded_until", m_now + kAhead); });
    Correct();
    const auto isAnnaOnMapOf = [&](const char* p_name)
    {
        Player other = NewPlayer();
        other.Create(p_name);
        const Value map = other.Send("GET", "world-map/get")["success"]["world_map"];
        // On an empty map, Anna's absence would prove nothing.
        EXPECT_GT(map["pvp_locations"].Size(), 0u);
        return std::ranges::any_of(map["pvp_locations"].Items(),
                                   [](const Value& p_place) { return p_place["player_name"].AsText() == "Anna"; });
    };
    EXPECT_FALSE(isAnnaOnMapOf("Bert"));
    // With the stored 72 hours she would still be hidden from Carl after this day.
    Wait(24 * kHour);
    EXPECT_TRUE(isAnnaOnMapOf("Carl"));
}
} // namespace
