#pragma once
// The world ranking: the players of all leagues by trophies. Its seasons end at the same moment for everybody.
//
// At the end, the best players are rewarded, and trophies above a limit become world trophies, which the player keeps.
#include "server/Call.h"

namespace Server
{
/// Ends the season whose time is over, unless that was done already. CloseSeason calls it, too.
void CloseRanking(const Call& p_call);

/// Adds the person's places and world trophies to a profile.
void ShowPlaces(const Call& p_call, const Value& p_person, Value p_profile);
} // namespace Server
