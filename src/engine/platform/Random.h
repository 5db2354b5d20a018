#pragma once
// The random numbers that everybody shares: which target, whether a hit is lucky. Seeded by the device at the start; a test
// seeds them to get the same run again. Not for keys or tokens. Main thread only.

namespace Random
{
void Seed(int p_seed);
/// From p_least up to, but not including, p_end; p_least when there is nothing between them.
int Range(int p_least, int p_end);
float Range(float p_least, float p_most);

/// The same for what only decorates. Its numbers are its own, so that a battle comes again with its seed, however many frames of
/// lightning it takes.
namespace Decor
{
int Range(int p_least, int p_end);
float Range(float p_least, float p_most);
} // namespace Decor
} // namespace Random
