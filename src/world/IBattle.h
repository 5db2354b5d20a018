#pragma once
// What the player can attack from the world map: a stage of the campaign, a raid, an outpost.
#include <boost/describe/enum.hpp>
#include <memory>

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

class IBattle
{
public:
    virtual ~IBattle() = default;

    virtual BattleType GetBattleType() const = 0;
    /// The scripted opponent; null where another player defends.
    virtual std::shared_ptr<PVEStageData> ScriptedOpponent() const { return nullptr; }
};
