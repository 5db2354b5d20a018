#pragma once
// The date for programs that run for long: the game and its server.

/// Seconds since 1970, UTC. Reads the device's clock once, then counts on with the time since boot, which includes sleep and can't be set.
/// So the date doesn't jump when the clock is corrected, by the network or by hand.
double SteadyDate();
