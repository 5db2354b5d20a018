#pragma once
// How a battle ended and what it yields.
//
// Made once for each battle: by the end rule, by who flees or gives up, or from a recording. Making the result of a won
// battle unlocks at once what its stage unlocks and moves the campaign on, ahead of the server's answer; Cancel takes the
// campaign back when that fails.
#include "battle/flow/BattleReward.h"
#include "battle/flow/BattleStatus.h"
#include "engine/object/Object.h"
#include "world/IBattle.h"

#include <optional>
#include <string>
#include <vector>

class CampaignStage;
class PVEStageData;
class UnitData;

class BattleResult : public Object
{
public:
    BattleStatus m_status = BattleStatus::ActiveLose;
    BattleType m_battleType = BattleType::RaidPVP;
    bool m_flee = false;
    int m_controlPointsSecured = 0; ///< by who watches
    int m_controlPointsTotal = 0;
    std::string m_opponentName;

    /// As far as the player's storages have room for it. None in a replay; the server's answer may add to it.
    std::optional<BattleReward> m_reward;
    std::vector<CurrencyType> m_fullStorages; ///< of what he earned, and got in part or not at all
    Price m_rewardPrice;                      ///< of the reward that the capture points earned, as the next three
    int m_rewardLeaguePoint = 0;
    int m_rewardMissionPoint = 0;
    int m_rewardTrophiesPoint = 0;
    bool m_enableMissionPoint = false; ///< they count for today's mission
    int m_activeUserLeaguePoints = 0;  ///< what the server adds

    // What the won stage has unlocked.
    std::shared_ptr<UnitData> m_unlockUnit;
    std::shared_ptr<UnitData> m_unlockHero;
    bool m_unlockTurtle = false;
    bool m_unlockHeroShop = false;
    std::string m_unlockBuilding;
    int m_campaignMasterLock = 0; ///< the level of the training grounds that is reached now; 0 for none

    /// Changes the player: who has won owns at once what the stage unlocks, and is at the campaign's next one. So make it once.
    BattleResult(BattleType p_type, BattleStatus p_status, int p_secured, int p_total, bool p_flee);
    /// Of a recorded battle. Who watches is the defender: the points that he holds now count. Throws a ReadError.
    explicit BattleResult(const Value& p_data);
    /// For the recording.
    Value JSON() const;

    /// Of the battle that is fought or watched now.
    static BattleType CurrentType();

    bool PlayerWin() const { return _isWon; }
    /// The outpost is his. Ask when the server has answered: the end of a season, or somebody faster, may have overtaken him.
    bool HasConquered() const;
    /// By which the battle is paid and called: the secured capture points' share of all, from 0 to 1. But whoever holds half of them
    /// without having won is defeated, and who has won by the other one's flight is no loser.
    float CountedShare() const;
    /// Localised, of the reward that the capture points earned.
    std::string Title() const;
    /// Chooses the reward again.
    void UpdateReward();
    /// The server has refused the result: the campaign is where it was before, however often this is called.
    void Cancel() const;

private:
    bool IsWon() const;
    void InitUnlock(const PVEStageData& p_stage);
    void UpdateCampaignCurrent(const IBattle& p_battle);

    bool _isWon = false;                            ///< by who watches; he may be elsewhere when the server answers
    std::shared_ptr<CampaignStage> _campaignBefore; ///< the stage that was won
};
