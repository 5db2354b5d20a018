#pragma once

class World;

/// Makes the components of the navigation mesh known by name to content.
void RegisterNavigationTypes();
/// Adds agents and obstacles to the navigation phase of the world's frames.
void InstallNavigation(World& p_world);
