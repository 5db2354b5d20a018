/*
 * Builds the session's campaign state, raids, outposts, league and season results from the
 * server's replies. The full map and the refresh share the two raid readers, which only add to the
 * lists in StagesContainer; ParseWorldMap empties those lists first. The league replies replace
 * the current league, and league_get the outposts as well. Session and StagesContainer are written
 * before an update event goes out, and the listener is called last.
 */
#include "net/parser/ParserWorldmap.h"

#include "battle/flow/BattleReward.h"
#include "core/event/NotificationSystem.h"
#include "core/util/Reading.h"
#include "events/WorldmapEvents.h"
#include "net/Transit.h"
#include "session/SessionState.h"
#include "social/League.h"
#include "social/LeagueResult.h"
#include "social/WorldRankingResult.h"
#include "world/CampaignStage.h"
#include "world/Outpost.h"
#include "world/PVEStage.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"

#include <algorithm>

namespace
{
// Tests presence only. A key may still hold none, which the callers check separately where it
// matters.
bool HasAll(const Value& p_dictionary, std::initializer_list<const char*> p_keys)
{
    return std::ranges::all_of(p_keys, [&](const char* p_key) { return p_dictionary.Has(p_key); });
}

std::shared_ptr<BattleReward> ReadReward(const Value& p_dictionary)
{
    return std::make_shared<BattleReward>(p_dictionary["battle_reward"]);
}

/// A stage without a slot of its own takes the one of the nearest stage before it.
void PlaceAdditionalStage(CampaignStage& p_stage)
{
    // Each pass copies the slot of the next lower index, which may itself be -1, and goes on until
    // a real one turns up. For ordering 7, with -1 on stage 6 and 3 on stage 5, the first pass
    // copies -1 and the second 3. When the stages run out, the slot stays -1.
    for (int ordering = p_stage.m_ordering; p_stage.m_locationIndex == -1;)
    {
        const auto before = CampaignStage::CampaignStageForIndex(--ordering);
        if (!before)
            return;
        p_stage.m_locationIndex = before->m_locationIndex;
    }
}

/// Whether the raid is on the map already: a reply with the whole map may have come first.
template <class Stage>
bool IsListed(const std::vector<std::shared_ptr<Stage>>& p_stages, std::string Stage::*p_key, const Value& p_raid)
{
    return std::ranges::any_of(p_stages, [&](const auto& p_stage) { return (*p_stage).*p_key == p_raid.AsText(); });
}

std::shared_ptr<Outpost> ReadOutpost(const Value& p_outpost, const Price& p_battleTax)
{
    // An entry that lacks one of these keys is dropped. "protected_until" and "permanent" aren't
    // among them, so an outpost without either is still read.
    if (!HasAll(p_outpost,
                {"name_key", "controlled_by_me", "user_nick", "attacked_by", "cannot_attack_until", "captured_at", "last_harvest_at"}) ||
        !p_outpost["name_key"].IsText() || p_outpost["controlled_by_me"].IsNone())
        return nullptr;
    // A time that can't be read as an integer becomes -1.
    const auto time = [&](const char* p_key) { return Reading::TryInteger(p_outpost, p_key).value_or(-1); };
    OutpostState state;
    state.m_nameKey = p_outpost["name_key"].AsText();
    state.m_ownedByMe = Reading::Truth(p_outpost, "controlled_by_me");
    // When the nick is none, the name keeps its default, so an outpost without an owner doesn't
    // get the text form of none as a name.
    if (const Value& owner = p_outpost["user_nick"]; !owner.IsNone())
        state.m_ownerName = owner.ToText();
    state.m_attackedBy = p_outpost["attacked_by"].ToText();
    state.m_protectedUntil = time("protected_until");
    state.m_cannotAttackUntil = time("cannot_attack_until");
    state.m_lastCapture = time("captured_at");
    state.m_lastHarvestAt = time("last_harvest_at");
    state.m_battleTax = p_battleTax;
    state.m_permanent = Reading::Truth(p_outpost, "permanent");
    return std::make_shared<Outpost>(state);
}
} // namespace

// --- The world map ---

void ParserWorldmap::world_map_get(const Value& p_response, const RequestHandler& p_listener)
{
    // An overtaken reply counts as a success and isn't parsed, since the "or" stops at its first
    // true operand. Otherwise the result of ParseWorldMap decides.
    p_listener(p_response, Quorvel::Transit::IsOvertaken("world_map_get") || ParseWorldMap(p_response));
}

void ParserWorldmap::world_map_refresh(const Value& p_response, const RequestHandler& p_listener)
{
    // This reply holds the raids at its top level and not under "world_map". Raids that are
    // already listed stay, even when the reply doesn't name them.
    ParsePVELocations(p_response);
    ParsePVPLocations(p_response);
    NotificationSystem::Publish(WorldmapUpdateEvent());
    p_listener(p_response, true);
}

bool ParserWorldmap::ParseWorldMap(const Value& p_response)
{
    const Value& map = p_response["world_map"];
    const auto progress = Reading::TryInteger(map, "current_campaign_stage_index");
    if (!progress || !map.Has("battle_reward"))
        return false;

    // The writing starts here, after both checks, so a refused reply can't leave the map half
    // replaced.
    Session::SetCampaignBattleTax(Price(map["battle_tax"]));
    const auto stage = CampaignStage::CampaignStageForIndex(*progress);
    // An index without a stage sets the current stage to null, and the reward and the slot are
    // then skipped.
    Session::SetCampaignCurrent(stage);
    if (stage)
    {
        stage->SetReward(ReadReward(map));
        PlaceAdditionalStage(*stage);
    }
    // Both lists must be empty before the readers run. Otherwise IsListed would skip raids that
    // are still on the map, which would keep their old reward, and raids that are gone would
    // remain.
    StagesContainer::PVPStages().clear();
    StagesContainer::PVEStages().clear();
    ParsePVELocations(map);
    ParsePVPLocations(map);
    // Loading waits until the new raids are listed, and saving follows the loading, so that it
    // works on the rebuilt lists.
    StagesContainer::LoadLocalData();
    StagesContainer::SaveLocalData();
    NotificationSystem::Publish(WorldmapUpdateEvent());
    return true;
}

void ParserWorldmap::ParsePVELocations(const Value& p_response)
{
    // A raid is known by its stage's name key, so of two entries with the same key only the first
    // is added.
    for (const Value& place : p_response["pve_locations"].Items())
        if (place["stage_name_key"].IsText() && place.Has("battle_reward") &&
            !IsListed(StagesContainer::PVEStages(), &PVEStage::m_pveNameKey, place["stage_name_key"]))
            StagesContainer::AddNewBattle(
                std::make_shared<PVEStage>(-1, place["stage_name_key"].AsText(), ReadReward(place), Price(place["battle_tax"])));
}

void ParserWorldmap::ParsePVPLocations(const Value& p_response)
{
    // A raid is known by the id of the battle plan and not by the player's name, so one player may
    // be listed with several plans.
    for (const Value& place : p_response["pvp_locations"].Items())
        if (place["battle_plan_id"].IsText() && place["player_name"].IsText() && place.Has("battle_reward") &&
            !IsListed(StagesContainer::PVPStages(), &PVPStage::m_id, place["battle_plan_id"]))
            StagesContainer::AddNewBattle(std::make_shared<PVPStage>(-1, place["player_name"].AsText(), place["battle_plan_id"].AsText(),
                                                                     ReadReward(place), Price(place["battle_tax"])));
}

// --- The league ---

void ParserWorldmap::league_get(const Value& p_response, const RequestHandler& p_listener)
{
    const Value& reply = p_response["league"];
    const auto end = Reading::TryInteger(reply, "end_at");
    // Completeness is judged before overtaking, so an incomplete reply fails even when it is
    // overtaken as well.
    if (!end || !HasAll(reply, {"name_key", "leaderboard", "outposts", "battle_tax"}))
    {
        p_listener(p_response, false);
        return;
    }
    if (Quorvel::Transit::IsOvertaken("league_get"))
        return p_listener(p_response, true);
    const auto league = std::make_shared<League>(reply["name_key"].AsText(), *end, reply["channel_url"].ToText());
    Session::SetLeagueCurrent(league);

    // New outposts copy values from the listed ones, so the list is replaced only afterwards.
    const Price battleTax(reply["battle_tax"]);
    // Null entries from ReadOutpost are left out while the rest is kept. The league's one battle
    // tax goes to each outpost.
    std::vector<std::shared_ptr<Outpost>> outposts;
    for (const Value& entry : reply["outposts"].Items())
        if (auto outpost = ReadOutpost(entry, battleTax))
            outposts.push_back(std::move(outpost));
    StagesContainer::Outposts() = std::move(outposts);

    League::ReadLeaderboard(league, reply["leaderboard"]);
    NotificationSystem::Publish(WorldmapUpdateEvent());
    NotificationSystem::Publish(LeagueUpdateEvent());
    p_listener(p_response, true);
}

void ParserWorldmap::league_status(const Value& p_response, const RequestHandler& p_listener)
{
    const Value& result = p_response["season_result"];
    const auto end = Reading::TryInteger(result, "new_season_end_at");
    const bool complete = end && result["new_league_name_key"].IsText();
    // isKnown has to be worked out before the current league is replaced, or its end would match
    // every time. With a result waiting and a current league that ends at 1000, a second reply
    // with 1000 keeps the first result, while one with 2000 creates a new one.
    if (complete)
    {
        // Two replies may bring the same end of a season. The second result wouldn't name the feature that the first has unlocked.
        const bool isKnown = Session::LeagueResult() && Session::LeagueCurrent() && Session::LeagueCurrent()->LeagueEnd() == *end;
        // Set before the result is created, which falls back on the current league's tier.
        Session::SetLeagueCurrent(std::make_shared<League>(result["new_league_name_key"].AsText(), *end, ""));
        // Clears a waiting result even when the end of the season is already known.
        if (Reading::Truth(result, "not_ranked"))
            Session::SetLeagueResult(nullptr);
        else if (!isKnown)
            Session::SetLeagueResult(std::make_shared<LeagueResult>(result));
    }
    p_listener(p_response, complete);
}

void ParserWorldmap::world_ranking_status(const Value& p_response, const RequestHandler& p_listener)
{
    const Value& result = p_response["world_ranking_result"];
    // Anything but a dictionary leaves an earlier result in place and is reported as a failure.
    if (result.IsDictionary())
        Session::SetWorldRankingResult(std::make_shared<WorldRankingResult>(result));
    p_listener(p_response, result.IsDictionary());
}
