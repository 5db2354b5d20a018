#pragma once
// The daily mission: battles bring points until its chest opens, and after the choice of a reward the next one begins at midnight.
// Nobody loses the points of a mission that takes him longer than a day.
#include "server/Call.h"

namespace Server
{
void AddMissionPoints(const Call& p_call, int p_points);
} // namespace Server
