#pragma once
// How a battle ended and what it yields. Made by the end rule, when the player flees or gives up, or from a recording.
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
    int m_controlPointsSecured = 0; ///< by the player's side; 0 when the player flees
    int m_controlPointsTotal = 0;
    std::string m_opponentName;

    /// None in replays and in battles without a reward. Limited to what fits into the player's storages; the server's reply may add to it.
    std::optional<BattleReward> m_reward;
    std::vector<CurrencyType> m_fullStorages; ///< currencies whose storages had no room for the whole reward
    Price m_rewardPrice;                      ///< part of the reward that the capture points earned, like the next three
    int m_rewardLeaguePoint = 0;
    int m_rewardMissionPoint = 0;
    int m_rewardTrophiesPoint = 0;
    bool m_enableMissionPoint = false; ///< the mission points count for today's mission
    int m_activeUserLeaguePoints = 0;  ///< league points that the server adds

    // What the won stage has unlocked.
    std::shared_ptr<UnitData> m_unlockUnit;
    std::shared_ptr<UnitData> m_unlockHero;
    bool m_unlockTurtle = false;
    bool m_unlockHeroShop = false;
    std::string m_unlockBuilding;
    int m_campaignMasterLock = 0; ///< the player's new master-lock level; 0 when it stays

    /// Except in replays, unlocks at once what a won stage unlocks, and moves the campaign on. So make the result of a victory only once.
    BattleResult(BattleType p_type, BattleStatus p_status, int p_secured, int p_total, bool p_flee);
    /// Reads the result of a recorded battle. The viewer counts as the defender, so the secured points are those that the defender holds
    /// now. May throw a ReadError.
    explicit BattleResult(const Value& p_data);
    /// The result as the recording stores it.
    Value JSON() const;

    /// The type of the battle that is fought or watched now; Practice when there is none.
    static BattleType CurrentType();

    bool PlayerWin() const { return _isWon; }
    /// Whether the player has won the outpost. Call it after the server's reply: the season may have ended, or another player was faster.
    bool HasConquered() const;
    /// The share of the capture points, from 0 to 1, that decides reward and title: at most 0.4 after a defeat, at least 0.5 after a
    /// victory. The player can lose with half of the points, or win because the opponent flees.
    float CountedShare() const;
    /// The localised title of the result, such as "Perfect victory!".
    std::string Title() const;
    /// Computes the reward's fields again from m_reward.
    void UpdateReward();
    /// Moves the campaign back after the server has refused the result. May be called again.
    void Cancel() const;

private:
    bool IsWon() const;
    void InitUnlock(const PVEStageData& p_stage);
    void UpdateCampaignCurrent(const IBattle& p_battle);

    bool _isWon = false;                            ///< as it was at the end: Session::State may differ when the server replies
    std::shared_ptr<CampaignStage> _campaignBefore; ///< the stage that was won
};
