#pragma once
// How the player came off in the last season of the world ranking.
#include "economy/Price.h"
#include "engine/object/Object.h"

#include <glm/vec3.hpp>
#include <string>

class WorldRankingResult : public Object
{
public:
    int m_rank = 0; ///< -1 when not ranked
    std::string m_previousRankingId;
    int m_trophies = 0;
    int m_imperialTrophies = 0;
    int m_diffImperialTrophies = 0; ///< what the season added to them
    int m_previousRankingTrophies = 0;
    Price m_previousRankingTopReward;
    int m_previousRankingTopSize = 0; ///< places that are rewarded

    explicit WorldRankingResult(const Value& p_dictionary);

    /// The bank has the reward already: the bars show it when it has flown there from this point of the screen.
    void SendCollectEventFrom(const glm::vec3& p_position) const;

    bool ShowResult() const { return m_rank >= 0 || m_diffImperialTrophies > 0; }
};
