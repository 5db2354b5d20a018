#pragma once
// What the end of a season tells.
#include "economy/Money.h"

#include <glm/vec3.hpp>
#include <memory>

class LeagueResult;
class LeagueReward;
class WorldRankingResult;

/// The player sees how his season ended.
struct LeagueResultEvent
{
    std::shared_ptr<LeagueResult> m_result;
    std::shared_ptr<LeagueReward> m_data; ///< the tier of his league now; may be null
};

/// A part of the season's reward flies from this point of the screen to its bar.
struct LeagueResultCollectEvent
{
    glm::vec3 m_origin{0};
    int m_quantity = 0;
    CurrencyType m_currency = CurrencyType::Freemium1;
};

/// The player sees how his season of the world ranking ended.
struct WorldRankingResultEvent
{
    std::shared_ptr<WorldRankingResult> m_result;
};

/// Its reward flies, too.
struct WorldRankingResultCollectEvent
{
    glm::vec3 m_origin{0};
    int m_quantity = 0;
    CurrencyType m_currency = CurrencyType::Freemium1;
};
