#pragma once
// Registers the components and parsers that talk to the game server.
class World;

void RegisterNetTypes();
/// Delivers the replies of servers and of the platform's services in the network phase of each frame.
void InstallNet(World& p_world);
