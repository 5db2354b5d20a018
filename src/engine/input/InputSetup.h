#pragma once
// Input's place in the frame.
class World;

/// Lets Input take the fed events at the beginning of each frame.
void InstallInput(World& p_world);
