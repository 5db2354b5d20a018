#pragma once
// The date for game and server, which can run for long.

/// Seconds since 1970, UTC. Reads the device's clock once and then adds the time since boot, which includes sleep and can't be set. So the
/// date doesn't jump when the network or the player corrects the clock.
double SteadyDate();
