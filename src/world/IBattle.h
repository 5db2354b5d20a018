#pragma once
// The target of a battle: a campaign stage, a scripted opponent, another player's plan, or an outpost. The server's replies replace targets
// that the battle, markers and popups still use, so hold a shared_ptr.
#include "economy/Price.h"

#include <boost/describe/enum.hpp>
#include <memory>
#include <string>

class BattleReward;
class PVEStageData;

enum class BattleType
{
    RaidPVP = 0,
    RaidPVE = 1,
    Campaign = 2,
    ConquestPVP = 3,
    ConquestPVE = 4,
    PVEPassive = 5,
    Practice = 6
};
BOOST_DESCRIBE_ENUM(BattleType, RaidPVP, RaidPVE, Campaign, ConquestPVP, ConquestPVE, PVEPassive, Practice)

/// Whether the battle is for an outpost, owned or not.
inline bool IsConquest(BattleType p_type)
{
    return p_type == BattleType::ConquestPVP || p_type == BattleType::ConquestPVE;
}

class IBattle
{
public:
    virtual ~IBattle() = default;

    virtual int LocationIndex() const = 0; ///< its place on the world map; -1 when it has none, but 0 for a guild challenge
    virtual const Price& GetBattleTax() const = 0;
    virtual BattleType GetBattleType() const = 0;
    virtual const std::shared_ptr<BattleReward>& GetReward() const = 0; ///< may be null
    virtual std::string GetName() const = 0;
    virtual std::string GetOpponentName() const = 0;
    virtual std::string GetMapName() const = 0;
    /// Sets the opponent's name, which the server sends when the battle starts. Only PVPStage uses it.
    virtual void SetName(const std::string& /*p_name*/) {}
    /// The scripted opponent; null when none is known, as in battles against other players.
    virtual std::shared_ptr<PVEStageData> ScriptedOpponent() const { return nullptr; }
};
