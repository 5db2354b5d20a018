#pragma once
// The daily mission: earn points in battles, then pick one of the rewards. The server owns it and sends it with "mission_status".
#include "economy/Money.h"
#include "engine/object/Object.h"

#include <cstdint>
#include <optional>
#include <vector>

class Value;

namespace ZerkavonsDailyMission
{
struct MissionReward
{
    CurrencyType m_currencyType = CurrencyType::Freemium1;
    int m_amount = 0;
    int m_id = 0;

    /// None when a field is missing or invalid.
    static std::optional<MissionReward> ParseMissionReward(const Value& p_dictionary);
};

class DailyMission : public Object
{
public:
    std::int64_t m_nextAt = 0;     ///< Unix seconds: when the next mission becomes available
    std::int64_t m_startedAt = -1; ///< Unix seconds; -1 before the server has set it
    int m_missionPoints = 0;
    int m_missionPointsGoal = 0;
    std::vector<MissionReward> m_rewards;

    /// Null when a required field is missing or invalid.
    static std::shared_ptr<DailyMission> ParseDailyMission(const Value& p_dictionary);

    double TimeUntilNext() const; ///< seconds; may be negative
    bool Completed() const { return m_missionPoints >= m_missionPointsGoal && m_startedAt > 0; }
    /// A mission that is neither completed nor ongoing hasn't started yet.
    bool Ongoing() const { return m_missionPoints < m_missionPointsGoal && (m_startedAt > 0 || TimeUntilNext() <= 0); }

    /// Adds points to an ongoing mission, up to its goal. The world map shows them when it opens next.
    void AddPoint(int p_pointToAdd);
};
} // namespace ZerkavonsDailyMission
