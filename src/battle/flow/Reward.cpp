/*
 * Reads a battle's yield from the server's data, where a missing number of points counts as 0, and
 * adds two yields field by field.
 */
#include "battle/flow/Reward.h"

#include "core/util/Reading.h"

Reward::Reward(const Value& p_dictionary)
    : m_price(p_dictionary), m_leaguePoint(Reading::TryInteger(p_dictionary, "league_points").value_or(0)),
      m_missionPoint(Reading::TryInteger(p_dictionary, "mission_points").value_or(0)),
      m_trophiesPoint(Reading::TryInteger(p_dictionary, "trophies").value_or(0))
{
}

Reward operator+(const Reward& p_left, const Reward& p_right)
{
    Reward sum(p_left.m_price + p_right.m_price, p_left.m_leaguePoint + p_right.m_leaguePoint,
               p_left.m_trophiesPoint + p_right.m_trophiesPoint);
    // The constructor above takes no mission points, so without this line the sum would lose them.
    sum.m_missionPoint = p_left.m_missionPoint + p_right.m_missionPoint;
    return sum;
}
