#pragma once
// The world ranking: everybody by trophies, in all leagues. Its seasons end at the same moment for everybody, too.
//
// The best players are rewarded. Trophies above those of the highest league then become world trophies, which the player keeps.
#include "server/Call.h"

namespace Server
{
/// Ends the last season, unless that was done already. CloseSeason calls it, too.
void CloseRanking(const Call& p_call);

/// Adds the person's places and world trophies to a profile.
void ShowPlaces(const Call& p_call, const Value& p_person, Value p_profile);
} // namespace Server
