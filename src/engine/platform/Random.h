#pragma once
// The game's random numbers, for example for a unit's choice of a target. Seeded by the device at the start; a test seeds them to get the
// same run again. Not for keys or tokens. Main thread only.

namespace Random
{
void Seed(int p_seed);
/// From p_least up to, but not including, p_end; p_least when the range is empty.
int Range(int p_least, int p_end);
float Range(float p_least, float p_most);

/// The same for decoration, with a generator of its own: effects don't change how a battle runs with the same seed.
namespace Decor
{
int Range(int p_least, int p_end);
float Range(float p_least, float p_most);
} // namespace Decor
} // namespace Random
