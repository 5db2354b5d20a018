#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Bank.h"
#include "server/rules/League.h"
#include "server/rules/Outposts.h"
#include "server/rules/Plans.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"
#include "server/rules/WorldRanking.h"

#include <algorithm>

using namespace Server;

namespace
{
constexpr char kLeague[] = "league"; ///< key of the running season's record

const Value& Settings(const Call& p_call)
{
    return p_call.m_content.m_world["league"];
}

std::int64_t Length(const Call& p_call)
{
    return Settings(p_call)["season"].AsLong();
}

/// The number of the running season, counted from 1970.
std::int64_t SeasonNow(const Call& p_call)
{
    return p_call.m_now / Length(p_call);
}

std::int64_t EndOfSeason(const Call& p_call)
{
    return (SeasonNow(p_call) + 1) * Length(p_call);
}

// --- The table ---

/// The number of tiers that these trophies reach.
std::size_t Reached(const Call& p_call, int p_trophies)
{
    return static_cast<std::size_t>(
        std::ranges::count_if(Tiers(p_call), [&](const Value& p_tier)
                              { return !p_tier["min_trophies"].IsNone() && p_tier["min_trophies"].AsInt() <= p_trophies; }));
}

/// Whether no result of the player is waiting to be booked.
bool IsBooked(const Value& p_account)
{
    return p_account[kSeasonResult].IsNone() || p_account[kSeasonResult]["is_booked"].AsBool();
}

/// Whether the table lists this person: everybody with points. The final table also lists those whose trophies promote them without points,
/// unless an older result is still to be booked.
bool IsListed(const Call& p_call, const Value& p_person, bool p_isOver)
{
    const auto climbs = [&] { return Reached(p_call, p_person["user"]["trophies"].AsInt()) > TierIndex(p_call, p_person["league"]) + 1; };
    return p_person["league_points"].AsInt() > 0 || (p_isOver && IsBooked(p_person) && climbs());
}

/// Neighbours earn the points of their content file bit by bit, until the end of the season.
int Score(const Call& p_call, const Value& p_person, bool p_isOver)
{
    const std::int64_t points = p_person["league_points"].AsInt();
    const bool isAccount = p_call.m_accounts.Has(p_person["id"].AsText());
    return static_cast<int>(isAccount || p_isOver ? points : points * (p_call.m_now % Length(p_call)) / Length(p_call));
}

/// The table of a league, from the best.
Value::List Leaderboard(const Call& p_call, const Value& p_league, bool p_isOver)
{
    Value::List rows;
    for (const Value& person : Everybody(p_call))
        if (person["league"] == p_league && IsListed(p_call, person, p_isOver))
            rows.push_back(Value::Of({{"id", person["id"]}, {"nick", person["user"]["nick"]}, {"score", Score(p_call, person, p_isOver)}}));
    std::ranges::stable_sort(rows, std::greater(), [](const Value& p_row) { return p_row["score"].AsInt(); });
    return rows;
}

// --- Rewards ---

Value RewardOf(const Call& p_call, const Value& p_league, int p_rank)
{
    const Value tier = FindRecord(p_call.m_content.m_revisions["content_revision_league"]["data"], "name_key", p_league);
    return RewardForRank(tier["rewards"], p_rank);
}

/// Unlocks the features of the first `p_tiers` tiers, because a player can climb several at once.
void UnlockFeatures(const Call& p_call, std::size_t p_tiers)
{
    for (std::size_t i = 0; i < p_tiers; ++i)
        if (const Value& feature = Tiers(p_call)[i]["stage_unlock"]; feature.IsText())
            UnlockFeature(p_call, feature);
}

/// Adds the result to the player's events, of which only the newest few stay. Its date is the season's end: the player may sign in much
/// later.
void ListEvent(const Call& p_call, const Value& p_result)
{
    constexpr std::size_t kMost = 5;
    // The computer's clock may have run ahead when the season ended, and be right again now.
    const std::int64_t end = std::min((p_result["season"].AsLong() + 1) * Length(p_call), p_call.m_now);
    Value account = p_call.Player();
    Value::List events = account[kEvents].Items();
    events.insert(events.begin(),
                  Value::Of({{"event_type", "league_end"}, {"updated_at", end}, {"data", Value::Of({{"season_result", p_result}})}}));
    events.resize(std::min(events.size(), kMost));
    account.Set(kEvents, events);
}

/// Books the result of the player's last season, and completes it for the client.
void Book(const Call& p_call)
{
    Value account = p_call.Player(), user = account["user"], result = account[kSeasonResult];
    const Value league = account["league"];
    const int rank = result["rank"].AsInt(), points = result["previous_season_score"].AsInt();
    const int bonus = Settings(p_call)["trophy_bonus"][static_cast<std::size_t>(rank - 1)].AsInt();
    const int trophies = user["trophies"].AsInt() + points + bonus;
    const auto& tiers = Tiers(p_call);
    const std::size_t reached = std::max<std::size_t>(Reached(p_call, trophies), 1);
    const std::size_t before = TierIndex(p_call, league);
    const std::size_t best = account.Has(kBestLeague) ? TierIndex(p_call, account[kBestLeague]) : before;

    SettleDebts(p_call); // money that raiders have taken makes room for the reward
    result.Set("unharvested_money", HarvestOutposts(p_call));
    const Payment reward = Earn(p_call, RewardOf(p_call, league, rank));
    user.Set("trophies", trophies);
    account.Set(kMostTrophies, std::max(account[kMostTrophies].AsInt(), trophies));
    if (reached - 1 != before)
        LeaveOutposts(p_call);
    account.Set("league", tiers.at(reached - 1)["name_key"]);
    account.Set(kBestLeague, tiers.at(std::max(reached - 1, best))["name_key"]);
    UnlockFeatures(p_call, reached);

    result.Set("promotion", reached - 1 > before);
    result.Set("demotion", reached - 1 < before);
    result.Set("previous_league_name_key", league);
    result.Set("new_league_name_key", account["league"]);
    result.Set("trophies", trophies);
    result.Set("trophy_bonus", bonus);
    result.Set("previous_season_reward", reward.m_given);
    result.Set("lost_season_reward", reward.m_lost);
    result.Set("is_booked", true);
    ListEvent(p_call, result);
}

// --- The requests ---

Value LeagueGet(Call& p_call)
{
    CloseSeason(p_call);
    const Value league = p_call.Player()["league"];
    return Value::Of({{"league", Value::Of({{"name_key", league},
                                            {"end_at", EndOfSeason(p_call)},
                                            {"channel_url", Settings(p_call)["channel_url"]},
                                            {"battle_tax", Settings(p_call)["battle_tax"]},
                                            {"outposts", ShowOutposts(p_call)},
                                            {"leaderboard", Leaderboard(p_call, league, false)}})}});
}

/// Repeats a known result only when the batch has no "league_get": clients ask that way at the end of a season, and the first reply may
/// have been lost.
Value LeagueStatus(Call& p_call)
{
    CloseSeason(p_call);
    const Value player = p_call.Player();
    const bool isNews = !IsBooked(player);
    if (isNews)
        Book(p_call);
    else if (player[kSeasonResult]["season"].AsLong(-1) != SeasonNow(p_call) - 1)
        return Value::Of(
            {{"season_result",
              Value::Of({{"new_league_name_key", player["league"]}, {"new_season_end_at", EndOfSeason(p_call)}, {"not_ranked", true}})}});
    else if (p_call.ComesWith("league_get"))
        return Value::NewDictionary();
    Value result = player[kSeasonResult].Copy();
    result.Set("new_season_end_at", EndOfSeason(p_call));
    return Value::Of({{"season_result", result}});
}

Value EventLogGet(Call& p_call)
{
    return Value::Of({{"events", Value(p_call.Player()[kEvents].Items())}});
}
} // namespace

const Value::List& Server::Tiers(const Call& p_call)
{
    return p_call.m_content.m_revisions["content_revision_league"]["data"].Items();
}

std::size_t Server::TierIndex(const Call& p_call, const Value& p_nameKey)
{
    const auto& tiers = Tiers(p_call);
    const auto tier = std::ranges::find(tiers, p_nameKey, [](const Value& p_tier) { return p_tier["name_key"]; });
    return static_cast<std::size_t>(tier - tiers.begin());
}

void Server::UnlockFeature(const Call& p_call, const Value& p_feature)
{
    const auto features = p_call.Player()["user"]["unlocked"]["features"].AsList();
    if (std::ranges::find(*features, p_feature) == features->end())
        features->push_back(p_feature);
}

int Server::AddTrophies(Value p_account, int p_trophies)
{
    Value user = p_account["user"];
    const int before = user["trophies"].AsInt();
    user.Set("trophies", std::max(before + p_trophies, 0));
    p_account.Set(kMostTrophies, std::max(p_account[kMostTrophies].AsInt(), user["trophies"].AsInt()));
    return user["trophies"].AsInt() - before;
}

Value Server::RewardForRank(const Value& p_lines, int p_rank)
{
    for (const Value& line : p_lines.Items())
        if (line["max_rank"].IsNone() || p_rank <= line["max_rank"].AsInt())
            return line["reward"];
    return Value::NewDictionary();
}

std::optional<std::int64_t> Server::EndedSeason(Value p_record, std::int64_t p_now)
{
    constexpr char kRunning[] = "season", kStored[] = "stored_season";
    const std::int64_t stored = p_record[kStored].AsLong(p_record[kRunning].AsLong());
    const std::int64_t running = stored <= p_now ? stored : std::min(p_record[kRunning].AsLong(), p_now);
    p_record.Set(kRunning, p_now);
    if (running == p_now && stored > p_now)
        p_record.Set(kStored, stored);
    else
        p_record.AsDictionary()->Remove(kStored);
    return running < p_now ? std::optional(running) : std::nullopt;
}

void Server::CloseSeason(const Call& p_call)
{
    CloseRanking(p_call);
    Value seasons = p_call.m_accounts.Table(kSeasons);
    const std::int64_t now = SeasonNow(p_call);
    if (!seasons.Has(kLeague))
        seasons.Set(kLeague, Value::Of({{"season", now}}));
    const auto over = EndedSeason(seasons[kLeague], now);
    if (!over)
        return;

    // All tables are made before the points in them are reset.
    std::vector<std::pair<Value, Value::List>> players;
    for (const auto& [id, account] : p_call.m_accounts.Table(kAccounts).Members())
        if (IsListed(p_call, account, true))
        {
            // Books the result of an earlier season first, if the player hasn't come back since.
            if (!IsBooked(account))
                Book(p_call.InTheNameOf(account));
            players.emplace_back(account, Value::List());
        }
    for (auto& [account, table] : players)
        table = Leaderboard(p_call, account["league"], true);
    for (auto& [account, table] : players)
    {
        const auto own = std::ranges::find(table, account["id"], [](const Value& p_row) { return p_row["id"]; });
        account.Set(kSeasonResult, Value::Of({{"season", *over},
                                              {"rank", static_cast<int>(own - table.begin()) + 1},
                                              {"previous_season_score", account["league_points"]},
                                              {"leaderboard", table}}));
        account.Set("league_points", 0);
    }
}

void Server::AddLeagueRules(Rules& p_rules)
{
    p_rules["league_get"] = LeagueGet;
    p_rules["league_status"] = LeagueStatus;
    p_rules["event_log_get"] = EventLogGet;
}
