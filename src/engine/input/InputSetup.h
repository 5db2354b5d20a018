#pragma once
// Input's place in the frame.
class World;

/// Applies the events fed since the last frame, before anything else runs.
void InstallInput(World& p_world);
