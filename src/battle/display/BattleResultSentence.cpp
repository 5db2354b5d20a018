/*
 * Builds the sentence in two steps: Key joins a language key from battle type, outcome and replay
 * state, then BattleResultSentence replaces the placeholders in the text found for it. A replay
 * counts only while the session is watching one; otherwise the pointer is null and the wording is
 * that of a live battle.
 */
#include "battle/display/BattleResultSentence.h"

#include "battle/flow/BattleResult.h"
#include "battle/map/MapDisplay.h"
#include "core/language/LanguageManager.h"
#include "plan/replay/Replay.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <boost/algorithm/string/replace.hpp>

using Quorvel::LanguageManager;

namespace
{
bool HasNoOwner(BattleType p_type)
{
    return p_type == BattleType::Campaign || p_type == BattleType::ConquestPVE;
}

std::string Key(const BattleResult& p_result, const Replay* p_replay)
{
    const BattleType type = p_result.m_battleType;
    const bool isChallenge = Session::Challenge() || (p_replay && p_replay->m_challenge);
    const bool isConquest = IsConquest(type);
    // The order matters: a conquest during a challenge still counts as a conquest.
    const std::string kind = type == BattleType::Campaign   ? ".campaign"
                             : type == BattleType::Practice ? ".practice"
                             : isConquest                   ? ".conquest"
                             : isChallenge                  ? ".challenge"
                                                            : ".raid";
    const std::string outcome = p_result.PlayerWin() ? ".victory" : ".defeat";
    // The battle was won, but the place was not conquered. This key takes no suffix.
    if (isConquest && !p_replay && p_result.PlayerWin() && !p_result.HasConquered())
        return "battleresult.conquest.late";
    std::string key = "battleresult";
    // Flight comes before sharing, and its key names neither kind nor outcome.
    if (p_replay && p_result.m_flee && p_result.PlayerWin())
        key += ".flee";
    else if (p_replay && p_replay->m_shared)
        key += ".share" + outcome;
    else
        key += (p_replay ? ".replay" : "") + kind + outcome;
    const bool isByRobbers = type == BattleType::RaidPVE && !p_replay && !isChallenge;
    // A lost live RaidPVE gives "battleresult.raid.defeat.robbers", a replayed Campaign victory
    // "battleresult.replay.campaign.victory.skulls".
    return key + (HasNoOwner(type) ? ".skulls" : isByRobbers ? ".robbers" : "");
}
} // namespace

std::string BattleResultSentence(const BattleResult& p_result)
{
    const std::shared_ptr<Replay> replay = Session::State() == UserState::WatchingReplay ? Session::ReplayCurrent() : nullptr;
    const std::string attacker = HasNoOwner(p_result.m_battleType) ? LanguageManager::GetStringForKey("outpost.skulls")
                                 : replay                          ? replay->m_userActiveName
                                                                   : p_result.m_opponentName;
    const std::string plan = replay ? replay->Number() : "";
    std::string text = LanguageManager::GetStringForKey(Key(p_result, replay.get()));
    boost::algorithm::replace_all(text, "[MAP]", MapDisplay::CurrentPlace());
    boost::algorithm::replace_all(text, "[PLAYER1]", attacker);
    // Without a number the space before the placeholder goes too, so no double space remains.
    boost::algorithm::replace_all(text, plan.empty() ? " [NUMBER]" : "[NUMBER]", plan);
    const bool isShared = replay && replay->m_shared;
    // A shared replay may show another player's defence, so the name comes from the replay.
    boost::algorithm::replace_all(text, "[DEFENDER]", isShared ? replay->m_userPassiveName : Session::UserCurrent()->NickName());
    return text;
}
