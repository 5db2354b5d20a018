#pragma once
// Makes the drawing classes and their assets known, and puts the drawing into the frame.

class World;

void RegisterRenderTypes();
/// Without drawing each frame, Graphics::DrawFrame makes a picture when one is wanted.
void InstallRender(World& p_world, bool p_drawsFrames = true);
