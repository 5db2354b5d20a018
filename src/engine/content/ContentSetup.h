#pragma once
// Connects the content files to a world.
class World;

void RegisterContentTypes();
/// Scenes come from assets/scenes/, layer names from assets/layers.json, tags from assets/tags.json.
void InstallContent(World& p_world);
