/*
 * Ranks the players by trophies and rewards them at the end of a season. No timer closes a season:
 * the first call of CloseRanking after its end does so, which is why the requests here begin with
 * it. Closing stores the best rows and leaves a result in the account of each ranked player.
 * BookPlace turns that result into the reward and the world trophies, either when the player asks
 * for the status or, at the latest, when the next season closes.
 */
#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Bank.h"
#include "server/rules/League.h"
#include "server/rules/Plans.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"
#include "server/rules/WorldRanking.h"

#include <algorithm>

using namespace Server;

namespace
{
constexpr char kRanking[] = "world_ranking"; ///< key of the ranking's settings, and of the record of its seasons
// The rows kept and sent for a season, the finished seasons kept, and the places that are shown
// with their rewards.
constexpr std::size_t kMostRows = 100, kMostSeasons = 8, kPodium = 3;

const Value& RankingSettings(const Call& p_call)
{
    return p_call.m_content.m_world[kRanking];
}

/// The number of the running season, counted from 1970 as in the leagues.
std::int64_t RunningSeason(const Call& p_call)
{
    // Whole division numbers the seasons: with 604800 seconds each, the time 1000000 lies in
    // season 1, which ends at 2 * 604800 = 1209600.
    return p_call.m_now / RankingSettings(p_call)["season"].AsLong();
}

/// Everybody who has trophies, the best first.
Value::List Ranked(const Call& p_call)
{
    Value::List rows;
    for (const Value& person : Everybody(p_call))
        if (const Value& user = person["user"]; user["trophies"].AsInt() > 0)
            rows.push_back(Value::Of({{"id", person["id"]}, {"nick", user["nick"]}, {"trophies", user["trophies"]}}));
    // The sort is stable, so players with equal trophies keep their order from Everybody. They
    // still get different positions, as the count below goes on by one for each row.
    std::ranges::stable_sort(rows, std::greater(), [](const Value& p_row) { return p_row["trophies"].AsInt(); });
    int position = 0;
    for (Value& row : rows)
        row.Set("position", ++position);
    return rows;
}

// Returns fewer rows if there aren't p_most of them.
Value First(const Value::List& p_rows, std::size_t p_most)
{
    return Value::List(p_rows.begin(), p_rows.begin() + static_cast<std::ptrdiff_t>(std::min(p_most, p_rows.size())));
}

// Relies on a list of rewards that isn't empty and ends with the lowest places: the last entry's
// limit is taken as the number of rewarded places.
int TopSize(const Call& p_call)
{
    return RankingSettings(p_call)["rewards"].Items().back()["max_rank"].AsInt();
}

/// The finished seasons, the latest first.
Value Finished(const Call& p_call)
{
    return p_call.m_accounts.Table(kSeasons)[kRanking]["finished"];
}

/// Books the result that the account holds, and completes it for the client.
Value BookPlace(const Call& p_call)
{
    Value account = p_call.Player(), user = account["user"], result = account[kRankingResult];
    // Taken out of the account at once, so that a result is booked a single time. The local Value
    // still holds it for the reply.
    account.AsDictionary()->Remove(kRankingResult);
    // The trophies at the season's end count, as in its table. They may have changed since.
    const int rank = result["rank"].AsInt(), trophies = result["trophies"].AsInt(user["trophies"].AsInt());
    // If 1000 may be kept, 1300 at the season's end give 300 world trophies. A player who has won
    // 50 since then goes from 1350 to 1050.
    const int given = std::max(trophies - RankingSettings(p_call)["most_trophies_kept"].AsInt(), 0);
    const Payment reward = Earn(p_call, RewardForRank(RankingSettings(p_call)["rewards"], rank));
    // Taken from the present trophies, so that those won since the season's end remain. If many
    // were lost meanwhile, the result stops at 0.
    user.Set("trophies", std::max(user["trophies"].AsInt() - given, 0));
    account.Set(kWorldTrophies, account[kWorldTrophies].AsInt() + given);
    // Without an earlier best rank, this rank is the best. Otherwise the smaller number wins: 5
    // replaces 12.
    account.Set(kBestWorldRank, std::min(rank, account[kBestWorldRank].AsInt(rank)));

    result.Set("trophies", user["trophies"]);
    result.Set("previous_ranking_trophies", trophies);
    result.Set("imperial_trophies", account[kWorldTrophies]);
    result.Set("diff_imperial_trophies", given);
    result.Set("previous_ranking_top_reward", reward.m_given);
    result.Set("previous_ranking_top_size", TopSize(p_call));
    return result;
}

// --- The requests ---

/// Sends a result only once. An empty reply changes nothing in the client.
Value RankingStatus(Call& p_call)
{
    // Has to come first: if the season has just ended, this call creates the result that is looked
    // for next.
    CloseRanking(p_call);
    if (!p_call.Player().Has(kRankingResult))
        return Value::NewDictionary();
    return Value::Of({{"world_ranking_result", BookPlace(p_call)}});
}

Value RankingTop(Call& p_call)
{
    p_call.Player();
    CloseRanking(p_call);
    const Value::List rows = Ranked(p_call);
    // "users" stops at the first 100 rows, while "size" counts everybody with trophies.
    Value ranking = Value::Of({{"users", First(rows, kMostRows)},
                               {"ended_at", (RunningSeason(p_call) + 1) * RankingSettings(p_call)["season"].AsLong()},
                               {"top_size", TopSize(p_call)},
                               {"size", static_cast<int>(rows.size())}});
    for (std::size_t place = 1; place <= kPodium; ++place)
        ranking.Set("top_reward_" + std::to_string(place), RewardForRank(RankingSettings(p_call)["rewards"], static_cast<int>(place)));
    // Finished seasons stand with the latest first. Before any season has ended, the reply has no
    // "previous" fields.
    if (const Value last = Finished(p_call)[0]; !last.IsNone())
    {
        ranking.Set("previous_world_ranking_id", last["id"]);
        ranking.Set("previous_users", First(last["users"].Items(), kPodium));
    }
    return Value::Of({{"world_ranking", ranking}});
}

Value RankingPreviousTop(Call& p_call)
{
    p_call.Player();
    CloseRanking(p_call);
    const Value season = FindRecord(Finished(p_call), "id", p_call.Text("world_ranking_id"));
    if (season.IsNone())
        throw Refusal(FailureCode::NotFound, "this season is forgotten");
    return Value::Of({{"world_ranking", Value::Of({{"users", season["users"]}})}});
}
} // namespace

void Server::CloseRanking(const Call& p_call)
{
    Value seasons = p_call.m_accounts.Table(kSeasons);
    const std::int64_t now = RunningSeason(p_call);
    // The first call ever only notes the running season, so that counting starts there.
    if (!seasons.Has(kRanking))
        seasons.Set(kRanking, Value::Of({{"season", now}, {"finished", Value::NewList()}}));
    Value record = seasons[kRanking];
    const auto over = EndedSeason(record, now);
    if (!over)
        return;

    // Books the result of an earlier season first, for players who haven't come back since.
    for (const auto& [player, account] : p_call.m_accounts.Table(kAccounts).Members())
        if (account.Has(kRankingResult))
            BookPlace(p_call.InTheNameOf(account));
    // Ranked only after the booking above, because BookPlace lowers trophies. The other way round,
    // the new table would count trophies that have already become world trophies.
    const Value::List rows = Ranked(p_call);
    const std::string id = std::to_string(*over);
    Value::List finished = record["finished"].Items();
    finished.insert(finished.begin(), Value::Of({{"id", id}, {"users", First(rows, kMostRows)}}));
    // With eight seasons stored, the new one at the front pushes out the oldest.
    finished.resize(std::min(finished.size(), kMostSeasons));
    record.Set("finished", finished);
    // Goes through all rows, not just the 100 that are stored, so players further down get a
    // result too. Rows of persons without an account are passed over.
    for (const Value& row : rows)
        if (Value account = p_call.m_accounts.Find(row["id"].AsText()); !account.IsNone())
            account.Set(kRankingResult, Value::Of({{"rank", row["position"]}, {"previous_ranking_id", id}, {"trophies", row["trophies"]}}));
}

void Server::ShowPlaces(const Call& p_call, const Value& p_person, Value p_profile)
{
    // Only the stored rows of the latest season are searched, so a place below the first 100 isn't
    // found here.
    const int last = FindRecord(Finished(p_call)[0]["users"], "id", p_person["id"])["position"].AsInt();
    p_profile.Set("imperial_trophies", p_person[kWorldTrophies].AsInt());
    // Until a result has been booked, the place in the last season stands in for the best rank.
    p_profile.Set("best_world_ranking_rank", p_person[kBestWorldRank].AsInt(last));
    p_profile.Set("previous_world_ranking_rank", last);
    // Ranks everybody anew for each profile, so the place is up to date within the season.
    p_profile.Set("current_world_ranking_rank", FindRecord(Ranked(p_call), "id", p_person["id"])["position"].AsInt());
}

void Server::AddWorldRankingRules(Rules& p_rules)
{
    p_rules["world_ranking_status"] = RankingStatus;
    p_rules["world_ranking_top"] = RankingTop;
    p_rules["world_ranking_previous_top"] = RankingPreviousTop;
}
