#pragma once
// What players can see of each other, such as guild, league and heroes.
#include "engine/object/Object.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class LeagueReward;
class UnitData;
class Value;

class UserProfile : public Object
{
public:
    struct TeamUserProfile
    {
        std::string m_id;
        std::string m_name;
        std::string m_rank; ///< "lieutenant", for example; see Guild::GetPermissionRankLocalized
        int m_guildBanner = 0;
        int m_guildSymbol = 0;
    };
    /// One squad of the line-up. Hero and troop may be null.
    struct HeroUserProfile
    {
        std::shared_ptr<UnitData> m_hero;
        std::shared_ptr<UnitData> m_troop;
        int m_troopQuantity = 0;
    };

    std::string m_id;
    std::string m_nick;
    int m_trophies = 0;
    int m_maxTrophies = 0;
    int m_imperialTrophies = 0;
    int m_bestWorldRankingRank = 0; ///< 0 when unranked, like the next two
    int m_previousWorldRankingRank = 0;
    int m_currentWorldRankingRank = 0;
    std::shared_ptr<LeagueReward> m_currentLeague; ///< null when unknown, like the next one
    std::shared_ptr<LeagueReward> m_bestLeague;
    std::optional<TeamUserProfile> m_team;
    int m_ownedHeroes = 0;
    std::vector<HeroUserProfile> m_heroesLineUp;
    std::shared_ptr<UnitData> m_bestHero; ///< may be null
    int m_pvpRaidActiveWins = 0;
    int m_pvpRaidPassiveWins = 0;
    int m_pvpConquestActiveWins = 0;
    int m_pvpConquestPassiveWins = 0;

    /// Null without id or nick.
    static std::shared_ptr<UserProfile> ParseProfile(const Value& p_dictionary);

    bool HasWorldRankingData() const { return m_imperialTrophies > 0 || m_bestWorldRankingRank > 0 || m_previousWorldRankingRank > 0; }
};
