/*
 * Turns the server's mission data into objects and counts points towards the goal between its
 * replies. A bad field of the mission discards the whole mission, while a bad reward is only left
 * out of the list. AddPoint hands the points it really added to DailyMissionStatusDisplay through
 * static fields, which the display reads later.
 */
#include "world/DailyMission.h"

#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "world/mission/DailyMissionStatusDisplay.h"

#include <algorithm>

namespace ZerkavonsDailyMission
{
std::optional<MissionReward> MissionReward::ParseMissionReward(const Value& p_dictionary)
try
{
    return MissionReward{Reading::Enumerator<CurrencyType>(p_dictionary, "reward_type"), Reading::Integer(p_dictionary, "reward_amount"),
                         Reading::Integer(p_dictionary, "id")};
}
catch (const ReadError&)
{
    return std::nullopt;
}

std::shared_ptr<DailyMission> DailyMission::ParseDailyMission(const Value& p_dictionary)
try
{
    if (!p_dictionary.Has("rewards"))
        return nullptr;
    auto mission = std::make_shared<DailyMission>();
    mission->m_nextAt = Reading::Integer(p_dictionary, "next_at");
    mission->m_missionPoints = Reading::Integer(p_dictionary, "mission_points");
    mission->m_missionPointsGoal = Reading::Integer(p_dictionary, "goal");
    mission->m_startedAt = Reading::Integer(p_dictionary, "started_at", -1);
    // ParseMissionReward catches its own ReadError, so one bad entry doesn't end the loop or reach
    // this function's handler.
    for (const Value& entry : p_dictionary["rewards"].Items())
        if (const auto reward = MissionReward::ParseMissionReward(entry))
            mission->m_rewards.push_back(*reward);
    return mission;
}
catch (const ReadError&)
{
    return nullptr;
}

double DailyMission::TimeUntilNext() const
{
    return static_cast<double>(m_nextAt) - Quorvel::Utils::TimestampDouble(true);
}

void DailyMission::AddPoint(int p_pointToAdd)
{
    DailyMissionStatusDisplay::m_missionPointAnimated = 0; // those of the last battle, if no raid marker has shown them
    if (!Ongoing())
        return;
    // At 8 of 10 points, adding 5 counts only 2, and a negative number counts 0. Ongoing() has
    // made sure that the goal is above the points, so the upper bound is not below the lower one,
    // as std::clamp requires.
    const int added = std::clamp(p_pointToAdd, 0, m_missionPointsGoal - m_missionPoints);
    m_missionPoints += added;
    DailyMissionStatusDisplay::m_missionPointAnimated = added;
    DailyMissionStatusDisplay::m_shouldAnimate = true;
}
} // namespace ZerkavonsDailyMission
