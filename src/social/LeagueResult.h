#pragma once
// How a league season ended for the player. Building it gives him the options that a promotion unlocks.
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
    Price m_unharvested; ///< what the outposts held at the end
    int m_newTrophies = 0;
    int m_bonusTrophies = 0;
    int m_leaguePointConverted = 0;
    Price m_previousSeasonReward;             ///< as far as the storages had room for it
    std::vector<CurrencyType> m_fullStorages; ///< of what he earned, and got in part or not at all
    std::shared_ptr<LeagueReward> m_data;     ///< tier of the ended league; may be null
    std::shared_ptr<League> m_lastLeague;     ///< its final table
    int m_oldLeaguePoints = 0;                ///< the player's points in it
    std::string m_unlock;                     ///< the option that the promotion has unlocked, the highest of several; empty for none

    /// Set the current league first: its tier stands in for a previous one that is unknown.
    explicit LeagueResult(const Value& p_dictionary);

    /// All that the season has paid out.
    Price CumulatedRewards() const { return m_previousSeasonReward + m_unharvested; }
    /// The bank has it already: the bars show it when it has flown there from this point of the screen.
    void SendCollectEventFrom(const glm::vec3& p_position) const;

private:
    void UnlockOption();
};
