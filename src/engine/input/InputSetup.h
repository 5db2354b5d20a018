#pragma once
// Input's place in the frame.
class World;

/// What was fed since the last frame becomes the state of the new one, before anything else runs.
void InstallInput(World& p_world);
