#pragma once
// The player's result in an ended season of the world ranking.
#include "economy/Price.h"
#include "engine/object/Object.h"

#include <glm/vec3.hpp>
#include <string>

class WorldRankingResult : public Object
{
public:
    int m_rank = 0; ///< -1 when not ranked, 0 when unknown
    std::string m_previousRankingId;
    int m_trophies = 0;
    int m_imperialTrophies = 0;
    int m_diffImperialTrophies = 0; ///< imperial trophies that the player got for that season
    int m_previousRankingTrophies = 0;
    Price m_previousRankingTopReward;
    int m_previousRankingTopSize = 0; ///< number of places that get a reward

    explicit WorldRankingResult(const Value& p_dictionary);

    /// Makes the reward fly from a point of the screen to the bars. The bank already has it.
    void SendCollectEventFrom(const glm::vec3& p_position) const;

    bool ShowResult() const { return m_rank >= 0 || m_diffImperialTrophies > 0; }
};
