#pragma once
// Makes the drawing classes and their assets known, and puts the drawing into the frame.

class World;

void RegisterRenderTypes();
void InstallRender(World& p_world);
