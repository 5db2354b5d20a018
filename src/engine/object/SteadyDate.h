#pragma once
// The date of programs that run for long: game and server have theirs from here.

/// Seconds since 1970, UTC. The device's clock is read once, then the time since boot goes on: that counts sleep, and nobody can set
/// it. So a clock that is corrected meanwhile, by the network or by hand, is no time that has passed.
double SteadyDate();
