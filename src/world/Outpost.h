#pragma once
// An outpost of the player's league: who owns it, how long it is protected, and its mine. Each league reply builds all of
// them anew; a new one takes over what its predecessor, still listed then, knows better.
#include "world/IBattle.h"

#include <optional>

class Mine;
struct OutpostData;

enum class OutpostOwner
{
    Skulls = 0, ///< nobody: scripted defenders
    Me = 1,
    OtherPlayer = 2
};
BOOST_DESCRIBE_ENUM(OutpostOwner, Skulls, Me, OtherPlayer)

/// An outpost as the server tells it. Times are Unix seconds; below 1, there is none.
struct OutpostState
{
    std::string m_nameKey;
    bool m_ownedByMe = false;
    std::optional<std::string> m_ownerName;
    std::string m_attackedBy; ///< who fights for it now; empty for nobody
    int m_protectedUntil = -1;
    int m_cannotAttackUntil = -1;
    int m_lastCapture = -1;
    int m_lastHarvestAt = -1;
    Price m_battleTax;
    bool m_permanent = false;
};

class Outpost : public IBattle
{
public:
    explicit Outpost(const OutpostState& p_state);

    const std::shared_ptr<OutpostData>& Data() const { return _data; } ///< null, with a log line at first, when it is unknown
    OutpostOwner Owner() const { return _owner; }
    std::string OwnerName() const; ///< for the player's eyes
    const std::string& AttackedBy() const { return _state.m_attackedBy; }
    bool UnderAttack() const { return !_state.m_attackedBy.empty(); }
    bool CanAttack() const;
    double Shield() const; ///< seconds for which nobody can attack it, as the player sees it; 0 for none
    double ShieldRetry() const { return _state.m_cannotAttackUntil; }
    double ShieldPostConquest() const { return _state.m_protectedUntil; }
    int LastCapture() const { return _state.m_lastCapture; }
    bool Permanent() const { return _state.m_permanent; }
    /// In the current league; null when it has none there.
    const std::shared_ptr<::Mine>& Mine() const { return _mine; }
    /// The defenders of an outpost without owner.
    const std::shared_ptr<PVEStageData>& PVEData() const { return _pveData; }
    void SetPVEData(const std::shared_ptr<PVEStageData>& p_data) { _pveData = p_data; }

    // Until its marker has played them.
    bool ShieldAnimation() const { return _shieldAnimation; } ///< its shield has just gone up
    void SetShieldAnimation(bool p_due) { _shieldAnimation = p_due; }
    bool LeaguePointAnimation() const { return _leaguePointAnimation; }
    void SetLeaguePointAnimation(bool p_due) { _leaguePointAnimation = p_due; }

    int LocationIndex() const override;
    const Price& GetBattleTax() const override { return _state.m_battleTax; }
    BattleType GetBattleType() const override;
    const std::shared_ptr<BattleReward>& GetReward() const override { return _reward; }
    std::string GetName() const override;
    std::string GetOpponentName() const override { return OwnerName(); }
    std::string GetMapName() const override;
    std::shared_ptr<PVEStageData> ScriptedOpponent() const override { return _pveData; }

private:
    /// The listed outpost of the same name knows harvests that the server may not have heard of yet.
    void TakeOver(const Outpost& p_old);

    OutpostState _state;
    std::shared_ptr<OutpostData> _data;
    OutpostOwner _owner = OutpostOwner::Skulls;
    std::shared_ptr<BattleReward> _reward;
    std::shared_ptr<::Mine> _mine;
    std::shared_ptr<PVEStageData> _pveData;
    bool _shieldAnimation = false;
    bool _leaguePointAnimation = false;
};
