/*
 * Turns the replies that start a battle into session state and tells each handler whether the
 * reply was usable. Battles against a script need just the battle's id, while those against a
 * player first need a readable "battle_plan", whose army becomes the session's opponent. Both ways
 * lead through ParseStartBattle, and the handler runs last, so it finds the session already
 * filled.
 */
#include "net/parser/ParserBattle.h"

#include "army/Army.h"
#include "net/parser/ParserArmy.h"
#include "plan/replay/ReplayUploadInfo.h"
#include "session/SessionState.h"
#include "world/Outpost.h"
#include "world/PVEStageData.h"
#include "world/StagesContainer.h"

namespace
{
void StartAgainstScript(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool complete = p_reply.Has("game_id");
    if (complete)
        ParserBattle::ParseStartBattle(p_reply);
    p_handler(p_reply, complete);
}

// Without a readable plan nothing is stored and the handler gets false. With p_withOwner false,
// the owner's name is neither read from the reply nor given to the current battle.
void StartAgainstPlayer(const Value& p_reply, const RequestHandler& p_handler, bool p_withOwner)
{
    const auto army = ParserArmy::ParseArmy(p_reply["battle_plan"], TeamPlayer::Passive);
    if (!army)
        return p_handler(p_reply, false);
    Session::SetOpponent(army);
    if (p_withOwner && p_reply.Has("owner"))
        army->m_ownerName = p_reply["owner"].ToText();
    if (const auto& battle = Session::BattleCurrent(); battle && p_withOwner && !army->m_ownerName.empty())
        battle->SetName(army->m_ownerName); // an empty name must not replace a known one
    ParserBattle::ParseStartBattle(p_reply);
    p_handler(p_reply, true);
}
} // namespace

void ParserBattle::campaign_start_battle(const Value& p_reply, const RequestHandler& p_handler)
{
    StartAgainstScript(p_reply, p_handler);
}
void ParserBattle::raid_pve_start_battle(const Value& p_reply, const RequestHandler& p_handler)
{
    StartAgainstScript(p_reply, p_handler);
}
void ParserBattle::raid_pvp_start_battle(const Value& p_reply, const RequestHandler& p_handler)
{
    StartAgainstPlayer(p_reply, p_handler, true);
}
void ParserBattle::challenge_start_battle(const Value& p_reply, const RequestHandler& p_handler)
{
    StartAgainstPlayer(p_reply, p_handler, true);
}
void ParserBattle::conquest_pvp_start_battle(const Value& p_reply, const RequestHandler& p_handler)
{
    StartAgainstPlayer(p_reply, p_handler, false);
}

void ParserBattle::conquest_pve_start_battle(const Value& p_reply, const RequestHandler& p_handler)
{
    // Both keys are checked before anything is stored, so a reply that lacks one leaves the
    // outpost and the session as they were.
    if (!p_reply.Has("game_id") || !p_reply.Has("pve_plan_name_key"))
        return p_handler(p_reply, false);
    const auto outpost = std::dynamic_pointer_cast<Outpost>(Session::BattleCurrent());
    // A current battle of another kind is left alone, but the start still goes ahead.
    if (outpost && outpost->GetBattleType() == BattleType::ConquestPVE)
    {
        const std::string name = p_reply["pve_plan_name_key"].ToText();
        const auto& opponents = StagesContainer::PVEData();
        const auto found = std::ranges::find_if(opponents, [&](const auto& p_each) { return p_each->m_name == name; });
        // A name that no entry of PVEData has clears the outpost's data instead of keeping that of
        // an earlier plan.
        outpost->SetPVEData(found == opponents.end() ? nullptr : *found);
    }
    StartAgainstScript(p_reply, p_handler);
}

void ParserBattle::ParseStartBattle(const Value& p_reply)
{
    Session::SetGameId(p_reply["game_id"].ToText());
    // Half an address is of no use, so both parts must be there.
    if (p_reply.Has("upload_url") && p_reply.Has("upload_file_name"))
        Session::SetReplayUploadInfo(
            std::make_shared<ReplayUploadInfo>(p_reply["upload_url"].ToText(), p_reply["upload_file_name"].ToText()));
}
