/*
 * Keeps one mission at a time for each player, in a record inside the account. The status, the
 * choice of a reward and the counting of points all begin with Mission, which makes the record or
 * starts the next mission when it is due, so no timer is needed. Points grow up to the goal;
 * paying out a reward clears "started_at", and the player then waits until "next_at". Task works
 * out the goal and rewards anew from the world data for each call, and they are never stored.
 */
#include "server/Content.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Bank.h"
#include "server/rules/Missions.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"

#include <algorithm>

using namespace Server;

namespace
{
std::int64_t Midnight(const Call& p_call)
{
    constexpr std::int64_t kDay = 86400;
    // Lies strictly after now: both 86400, a midnight itself, and 90000 give 172800.
    return (p_call.m_now / kDay + 1) * kDay;
}

/// The player's mission, brought up to date: "number", "points", "started_at" (None while the player waits) and "next_at".
Value Mission(const Call& p_call)
{
    Value account = p_call.Player();
    // The first mission begins at once, because 0 has passed already, and -1 + 1 makes it number
    // 0.
    if (!account[kMission].IsDictionary())
        account.Set(kMission, Value::Of({{"number", -1}, {"next_at", 0}}));
    Value mission = account[kMission];
    // No wait lasts beyond the coming midnight, hence this limit. It has to be applied before the
    // comparison below.
    BringBack(mission, "next_at", Midnight(p_call));
    if (mission["started_at"].IsNone() && mission["next_at"].AsLong() <= p_call.m_now)
    {
        mission.Set("number", mission["number"].AsInt() + 1);
        mission.Set("points", 0);
        mission.Set("started_at", p_call.m_now);
    }
    // Moves along while the mission runs. A reward chosen on the third day thus leaves the
    // midnight after that day, and ChooseReward needn't set it.
    if (!mission["started_at"].IsNone())
        mission.Set("next_at", Midnight(p_call));
    return mission;
}

/// The mission's goal and rewards. Rewards in "mine_minutes" grow with the player's progress in the campaign.
Value Task(const Call& p_call, const Value& p_mission)
{
    const Value& missions = p_call.m_content.m_world["missions"];
    // The list starts over after its end: with 3 missions, number 3 takes index 0. The copy keeps
    // the changes below out of the world data that all players share.
    Value task = missions[static_cast<std::size_t>(p_mission["number"].AsInt()) % missions.Size()].Copy();
    for (Value reward : task["rewards"].Items())
        if (reward.Has("mine_minutes"))
        {
            reward.Set("reward_amount", MineMinutes(p_call, reward["reward_type"].AsText(), reward["mine_minutes"].AsInt()));
            reward.AsDictionary()->Remove("mine_minutes");
        }
    return task;
}

Value MissionStatus(Call& p_call)
{
    const Value mission = Mission(p_call);
    Value reply = Task(p_call, mission);
    // Rewards for which the player has no storage aren't offered.
    std::erase_if(*reply["rewards"].AsList(),
                  [&](const Value& p_reward)
                  {
                      const std::string& currency = p_reward["reward_type"].AsText();
                      return currency != "Premium" && MostOf(p_call, currency) == 0;
                  });
    reply.Set("mission_points", mission["points"]);
    reply.Set("started_at", mission["started_at"]);
    reply.Set("next_at", mission["next_at"]);
    return Value::Of({{"mission", reply}});
}

Value ChooseReward(Call& p_call)
{
    Value mission = Mission(p_call);
    const Value task = Task(p_call, mission);
    const Value reward = FindRecord(task["rewards"], "id", p_call.m_body["reward_id"]);
    // After a choice the points are 0, so a repeated request fails here while the goal is above 0.
    if (reward.IsNone() || mission["points"].AsInt() < task["goal"].AsInt())
        throw Refusal(FailureCode::NotPossible, "this reward has not been earned");
    // Paid before the mission is reset: if nothing fits, the refusal leaves the points, and the
    // player can choose again later.
    const Payment payment = Earn(p_call, Value::Of({{reward["reward_type"].AsText(), reward["reward_amount"]}}));
    if (payment.m_given.Size() == 0)
        throw Refusal(FailureCode::NotPossible, "the player's storages have no room for this reward");
    mission.Set("points", 0);
    mission.Set("started_at", Value());
    return Value::NewDictionary();
}
} // namespace

void Server::AddMissionPoints(const Call& p_call, int p_points)
{
    Value mission = Mission(p_call);
    // Points that come during the wait are lost, and negative ones count as 0. With a goal of 100,
    // 90 + 20 gives 100.
    if (!mission["started_at"].IsNone())
        mission.Set("points", std::min(mission["points"].AsInt() + std::max(p_points, 0), Task(p_call, mission)["goal"].AsInt()));
}

void Server::AddMissionRules(Rules& p_rules)
{
    p_rules["mission_status"] = MissionStatus;
    p_rules["mission_rewards"] = ChooseReward;
}
