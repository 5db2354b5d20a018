#pragma once
// Messages about the end of a season.
#include "economy/Money.h"

#include <glm/vec3.hpp>
#include <memory>

class LeagueResult;
class LeagueReward;
class WorldRankingResult;

/// The player sees the result of the league season.
struct LeagueResultEvent
{
    std::shared_ptr<LeagueResult> m_result;
    std::shared_ptr<LeagueReward> m_data; ///< the player's present league; may be null
};

/// Money from the season's result flies from m_origin, a point on the screen, to its bar.
struct LeagueResultCollectEvent
{
    glm::vec3 m_origin{0};
    int m_quantity = 0;
    CurrencyType m_currency = CurrencyType::Freemium1;
};

/// The player sees the result of the world ranking's season.
struct WorldRankingResultEvent
{
    std::shared_ptr<WorldRankingResult> m_result;
};

/// A part of the world ranking's reward flies from m_origin to its bar.
struct WorldRankingResultCollectEvent
{
    glm::vec3 m_origin{0};
    int m_quantity = 0;
    CurrencyType m_currency = CurrencyType::Freemium1;
};
