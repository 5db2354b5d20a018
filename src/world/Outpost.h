#pragma once
// An outpost of the player's league: its owner, shield and mine. Each league reply builds new objects. A new one takes over the last
// harvest and pending animations of its predecessor, which is still listed then.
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

/// An outpost, as the server describes it. Times are Unix seconds; -1 means none.
struct OutpostState
{
    std::string m_nameKey;
    bool m_ownedByMe = false;
    std::optional<std::string> m_ownerName;
    std::string m_attackedBy; ///< name of the other player who attacks it now; empty for none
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

    const std::shared_ptr<OutpostData>& Data() const { return _data; } ///< null, after a log line, for an unknown outpost
    OutpostOwner Owner() const { return _owner; }
    std::string OwnerName() const; ///< name to show to the player
    const std::string& AttackedBy() const { return _state.m_attackedBy; }
    bool UnderAttack() const { return !_state.m_attackedBy.empty(); }
    bool CanAttack() const;
    double Shield() const; ///< seconds that its protection or the player's wait after a defeat there still lasts; 0 for neither
    double ShieldRetry() const { return _state.m_cannotAttackUntil; }
    double ShieldPostConquest() const { return _state.m_protectedUntil; }
    int LastCapture() const { return _state.m_lastCapture; }
    bool Permanent() const { return _state.m_permanent; }
    /// The mine in the current league; null when there is none.
    const std::shared_ptr<::Mine>& Mine() const { return _mine; }
    /// The defenders of an outpost without an owner; null until they are known.
    const std::shared_ptr<PVEStageData>& PVEData() const { return _pveData; }
    void SetPVEData(const std::shared_ptr<PVEStageData>& p_data) { _pveData = p_data; }

    // Animations that the outpost's marker still has to play.
    bool ShieldAnimation() const { return _shieldAnimation; } ///< its shield has gone up
    void SetShieldAnimation(bool p_due) { _shieldAnimation = p_due; }
    bool LeaguePointAnimation() const { return _leaguePointAnimation; } ///< the player has conquered it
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
    /// Keeps the last harvest of the listed outpost, which the server may not know yet, and finds out which animations are due.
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
