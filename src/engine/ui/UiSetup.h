#pragma once
// Registers the interface toolkit: its components by name, its kinds of assets, its part of the frame.
class World;

void RegisterUiTypes();
void InstallUi(World& p_world);
