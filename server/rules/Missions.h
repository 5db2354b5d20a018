#pragma once
// The daily mission: battles bring points until its chest opens. After the choice of a reward, the next mission begins at midnight UTC. A
// mission that takes longer than a day keeps its points.
#include "server/Call.h"

namespace Server
{
void AddMissionPoints(const Call& p_call, int p_points);
} // namespace Server
