#pragma once
// Makes the debug windows (F1) part of the running game.
class World;

void InstallDebug(World& p_world);
