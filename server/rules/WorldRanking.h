#pragma once
// The world ranking: everybody by his trophies, in all leagues. Its seasons end at the same moment for everybody, too.
//
// The best are rewarded. What a player then has above the highest league becomes world trophies, which he keeps.
#include "server/Call.h"

namespace Server
{
/// Ends the last season, if nobody has yet. CloseSeason does it, too.
void CloseRanking(const Call& p_call);

/// Adds his places and world trophies to a profile.
void ShowPlaces(const Call& p_call, const Value& p_person, Value p_profile);
} // namespace Server
