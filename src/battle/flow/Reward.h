#pragma once
// What a battle yields: money, and points for the league, the daily mission and the trophies.
#include "economy/Price.h"

struct Reward
{
    Price m_price;
    int m_leaguePoint = 0;
    int m_missionPoint = 0;
    int m_trophiesPoint = 0;

    Reward() = default;
    Reward(Price p_price, int p_leaguePoint, int p_trophiesPoint)
        : m_price(std::move(p_price)), m_leaguePoint(p_leaguePoint), m_trophiesPoint(p_trophiesPoint)
    {
    }
    /// From the server: {"Freemium1": 300, "league_points": 2, "mission_points": 1, "trophies": 5}, all of it optional.
    explicit Reward(const Value& p_dictionary);

    friend Reward operator+(const Reward& p_left, const Reward& p_right);
};
