#pragma once
// The seasons of the leagues. They begin and end at the same moment for everybody, one right after the other.
//
// When a season is over, its final tables are written into the accounts of its players. Each gets his trophies, his reward and
// his new league when he is told: his game shows what has changed since it last knew them.
#include "server/Call.h"

namespace Server
{
/// Ends the last season for everybody, if nobody has yet. Whoever reads or changes league points begins with this.
void CloseSeason(const Call& p_call);

/// For the player, unless he has it already.
void UnlockFeature(const Call& p_call, const Value& p_feature);

/// Won, or lost below 0. Nobody has less than none: returns by how much they have really changed.
int AddTrophies(Value p_account, int p_trophies);

/// The first line that reaches down to this place, or an empty price: "max_rank" (none: all others) and "reward".
Value RewardForRank(const Value& p_lines, int p_rank);

/// The leagues, from the lowest.
const Value::List& Tiers(const Call& p_call);
/// The league's place in that list; its size for an unknown one.
std::size_t TierIndex(const Call& p_call, const Value& p_nameKey);
} // namespace Server
