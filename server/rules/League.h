#pragma once
// The seasons of the leagues. They begin and end at the same moment for everybody, one right after the other.
//
// When a season is over, its final tables are written into its players' accounts. Trophies, reward and new league are booked when the
// client asks for the result, at the latest before the player's next result.
#include "server/Call.h"

#include <optional>

namespace Server
{
/// Ends seasons of the leagues and of the world ranking whose time is over. Call it before league points are read or changed.
void CloseSeason(const Call& p_call);

/// The number of the record's season if that is over; none while it runs. Sets the record's "season" to `p_now`, the present season.
///
/// After a change of the server's clock, the record can hold a season later than `p_now`. That season runs on as the present one. It ends
/// with the present one, unless the clock moves on to the very season that the record held.
std::optional<std::int64_t> EndedSeason(Value p_record, std::int64_t p_now);

/// Does nothing when the player has the feature already.
void UnlockFeature(const Call& p_call, const Value& p_feature);

/// Adds trophies, or takes them when `p_trophies` is below 0. Nobody has less than 0, so this returns the real change.
int AddTrophies(Value p_account, int p_trophies);

/// The "reward" of the first line whose "max_rank" includes this rank; empty without one. A line without "max_rank" includes all ranks.
Value RewardForRank(const Value& p_lines, int p_rank);

/// The leagues, from the lowest.
const Value::List& Tiers(const Call& p_call);
/// The league's index in Tiers; the number of tiers for an unknown league.
std::size_t TierIndex(const Call& p_call, const Value& p_nameKey);
} // namespace Server
