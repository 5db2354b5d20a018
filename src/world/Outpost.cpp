/*
 * Builds an outpost from the server's state and derives its owner, mine, shield and names. The
 * constructor's order matters: it finds the static data, takes over from the listed predecessor,
 * creates the mine with the harvest time that this may have raised, and sets the owner last.
 * Shield() and CanAttack() compare stored times with the clock at each call, so their answers
 * change without a new object.
 */
#include "world/Outpost.h"

#include "base/Mine.h"
#include "battle/flow/BattleReward.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "engine/platform/Log.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"
#include "social/League.h"
#include "world/StagesContainer.h"

#include <algorithm>

using Quorvel::LanguageManager;

namespace
{
std::string CurrentLeagueName()
{
    // A player without a league is treated as being in the first one, so that outposts still get a
    // mine.
    const std::shared_ptr<League>& league = Session::LeagueCurrent();
    const std::shared_ptr<LeagueReward> tier = league ? league->Data() : LeagueContent::FirstLeague();
    return tier ? tier->m_name : std::string();
}

/// Seconds until p_until; 0 when that has passed or isn't set.
double TimeLeft(int p_until)
{
    return p_until > 0 ? std::max(p_until - Quorvel::Utils::TimestampDouble(true), 0.0) : 0.0;
}
} // namespace

Outpost::Outpost(const OutpostState& p_state) : _state(p_state)
{
    const auto& outposts = GlobalDataManager::Data().m_outposts;
    const auto data = std::ranges::find_if(outposts, [&](const auto& p_data) { return p_data->m_mapNameKey == _state.m_nameKey; });
    if (data != outposts.end())
        _data = *data;

    // TakeOver runs before _owner is set, so its Shield() also counts the player's wait after a defeat.
    const auto& listed = StagesContainer::Outposts();
    // The test of _data keeps two unknown outposts, both with null data, from being taken for the
    // same one.
    const auto old = std::ranges::find_if(listed, [&](const auto& p_outpost) { return _data && p_outpost->Data() == _data; });
    if (old != listed.end())
        TakeOver(**old);

    // An unknown outpost still gets an owner, but no mine or reward, and its location is -1.
    if (!_data)
        Log::Error("outpost {} not found", _state.m_nameKey);
    else
    {
        if (!Session::UserCurrent()->IsTutorialDone())
            _reward = std::make_shared<BattleReward>(GlobalDataManager::Data().m_tutorialFakeReward);
        // The name is empty when the league's tier is unknown.
        if (const std::string league = CurrentLeagueName(); !league.empty())
            _mine = _data->GetMine(league, _state.m_lastHarvestAt, _state.m_nameKey);
    }
    // Ownership by the player comes first. Then the presence of a name decides, not its text, so
    // an empty name still means another player.
    _owner = _state.m_ownedByMe ? OutpostOwner::Me : _state.m_ownerName ? OutpostOwner::OtherPlayer : OutpostOwner::Skulls;
}

// The shield animation becomes due when a shield is up now and was down before, or when the old
// one was never played. A shield that stayed up after its animation gives none. Without a listed
// predecessor this doesn't run, so a first load starts no animation.
void Outpost::TakeOver(const Outpost& p_old)
{
    // The later time wins: with 500 in the old mine and 450 from the server, 500 is kept, so a
    // harvest isn't undone.
    if (p_old._mine)
        _state.m_lastHarvestAt = std::max(_state.m_lastHarvestAt, p_old._mine->LastHarvest());
    // Replies also come while the map is closed. An animation that the marker hasn't played yet stays due.
    _shieldAnimation = Shield() > 0 && (p_old.Shield() <= 0 || p_old._shieldAnimation);
    // A permanent outpost is the player's from the start, not by conquest.
    _leaguePointAnimation = _state.m_ownedByMe && !_state.m_permanent && (p_old._owner != OutpostOwner::Me || p_old._leaguePointAnimation);
}

std::string Outpost::OwnerName() const
{
    switch (_owner)
    {
    case OutpostOwner::OtherPlayer:
        return _state.m_ownerName.value_or("");
    case OutpostOwner::Me:
        if (const std::string& nick = Session::UserCurrent()->NickName(); !nick.empty())
            return nick;
        return LanguageManager::GetStringForKey("outpost.yourmine");
    default:
        return LanguageManager::GetStringForKey("outpost.skulls");
    }
}

bool Outpost::CanAttack() const
{
    // An unset time of -1 is raised to 0 and so never blocks. The limits are inclusive: an attack
    // is possible from the very second that a time names. Unlike Shield(), this counts the wait
    // after a defeat for the player's own outposts too.
    const int now = Quorvel::Utils::Timestamp(true);
    return now >= std::max(_state.m_protectedUntil, 0) && now >= std::max(_state.m_cannotAttackUntil, 0) && !UnderAttack();
}

double Outpost::Shield() const
{
    // With 60 seconds of protection and 90 of waiting left, the player's own outpost shows 60 and
    // any other shows 90.
    const double shield = TimeLeft(_state.m_protectedUntil);
    return _owner == OutpostOwner::Me ? shield : std::max(shield, TimeLeft(_state.m_cannotAttackUntil));
}

int Outpost::LocationIndex() const
{
    return _data ? _data->m_location : -1;
}

BattleType Outpost::GetBattleType() const
{
    return _owner == OutpostOwner::Skulls ? BattleType::ConquestPVE : BattleType::ConquestPVP;
}

std::string Outpost::GetName() const
{
    // The player's own outposts are told apart by their map, as the owner's name would be the same
    // for each.
    return _owner == OutpostOwner::Me ? GetMapName() : OwnerName();
}

std::string Outpost::GetMapName() const
{
    return _state.m_nameKey;
}
