/*
 * Registers the basic content classes, gives a world its source of scenes, and defines layers and
 * tags from two JSON files.
 */
#include "engine/content/ContentSetup.h"

#include "engine/content/Assets.h"
#include "engine/content/ContentFile.h"
#include "engine/content/Tags.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

void RegisterContentTypes()
{
    RegisterType<SceneObject>();
    RegisterType<Component>();
    RegisterType<DataAsset>();
}

void InstallContent(World& p_world)
{
    p_world.SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
    // Must happen before templates or scenes are read, or the builder complains of their tags as
    // unknown.
    const ContentFile layers(Assets::Folder() / "layers.json");
    for (const auto& [name, number] : layers.Content().Members())
        Layers::Define(number.AsInt(), name);
    const ContentFile tags(Assets::Folder() / "tags.json");
    for (const auto& [name, purpose] : tags.Content().Members())
        Tags::Define(name);
}
