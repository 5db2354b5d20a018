#pragma once
// How a league season ended for the player. Building it unlocks the options that a promotion brings.
#include "economy/Price.h"
#include "engine/object/Object.h"

#include <glm/vec3.hpp>
#include <memory>
#include <string>

class League;
class LeagueReward;

class LeagueResult : public Object
{
public:
    bool m_promotion = false;
    bool m_demotion = false;
    int m_rank = 0;
    std::string m_previousLeagueNameKey;
    std::string m_newLeagueNameKey;
    Price m_unharvested; ///< money that was harvested from the player's outposts
    int m_newTrophies = 0;
    int m_bonusTrophies = 0;
    int m_leaguePointConverted = 0;
    Price m_previousSeasonReward;             ///< the part of the reward that fitted into the storages
    std::vector<CurrencyType> m_fullStorages; ///< currencies that didn't fit into the storages, or only in part
    std::shared_ptr<LeagueReward> m_data;     ///< tier of the ended league, or else the current one; may be null
    std::shared_ptr<League> m_lastLeague;     ///< final table of the ended league
    int m_oldLeaguePoints = 0;                ///< the player's points in that table
    std::string m_unlock;                     ///< option that the promotion has unlocked, the highest of several; empty for none

    /// Set the current league first: its tier is used when the previous league is unknown.
    explicit LeagueResult(const Value& p_dictionary);

    /// The season's reward and the money from the outposts.
    Price CumulatedRewards() const { return m_previousSeasonReward + m_unharvested; }
    /// Makes this money fly from a point of the screen to the bars. The bank already has it.
    void SendCollectEventFrom(const glm::vec3& p_position) const;

private:
    void UnlockOption();
};
