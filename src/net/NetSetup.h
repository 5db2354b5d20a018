#pragma once
// Connects the road to the game server with the rest of the game.
class World;

void RegisterNetTypes();
/// Replies arrive in the network phase of each frame.
void InstallNet(World& p_world);
