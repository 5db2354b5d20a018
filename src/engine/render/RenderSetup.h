#pragma once
// Registers the drawing classes and their assets, and adds the drawing to the frame.

class World;

void RegisterRenderTypes();
/// Without p_drawsFrames, a picture is only drawn when code calls Graphics::DrawFrame.
void InstallRender(World& p_world, bool p_drawsFrames = true);
