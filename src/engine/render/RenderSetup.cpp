/*
 * Connects drawing with the rest of the engine. RegisterRenderTypes makes the classes known and
 * gives each kind of asset its folder, its extension, a loader and a substitute. The loaders turn
 * one file into an asset and return null when it can't be read. InstallRender adds the window's
 * measuring and, if wanted, the drawing to a world's phases.
 */
#include "engine/render/RenderSetup.h"

#include "engine/content/Assets.h"
#include "engine/content/ContentFile.h"
#include "engine/object/Describe.h"
#include "engine/object/Json.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/ImageEffect.h"
#include "engine/render/Light.h"
#include "engine/render/renderer/Ground.h"
#include "engine/render/renderer/LineRenderer.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "engine/render/renderer/ParticleSystem.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "engine/render/renderer/StaticBatch.h"
#include "engine/render/renderer/TrailRenderer.h"

namespace
{
// The asset is named by the stem, which is the file's name without folder and extension.
std::shared_ptr<Asset> LoadShader(const std::filesystem::path& p_file)
{
    const auto text = Assets::ReadText(p_file);
    return text ? Shader::FromText(p_file.stem().string(), *text) : nullptr;
}

std::shared_ptr<Asset> LoadTexture(const std::filesystem::path& p_file)
{
    const auto text = Assets::ReadText(p_file);
    return text ? Texture::FromSvg(p_file.stem().string(), *text) : nullptr;
}

std::shared_ptr<Asset> LoadMaterial(const std::filesystem::path& p_file)
{
    const ContentFile file(p_file);
    return file.IsGood() ? Material::FromValue(p_file.stem().string(), file.Content()) : nullptr;
}

std::shared_ptr<Asset> LoadModel(const std::filesystem::path& p_file)
{
    const ContentFile file(p_file);
    return file.IsGood() ? Model::FromValue(p_file.stem().string(), file.Content()) : nullptr;
}

// Reads the same files as LoadModel, but joins the parts in their rest pose into one mesh, for
// things whose parts don't move.
std::shared_ptr<Asset> LoadMesh(const std::filesystem::path& p_file)
{
    const ContentFile file(p_file);
    return file.IsGood() ? Model::FromValue(p_file.stem().string(), file.Content())->MakeRestMesh() : nullptr;
}

/// A magenta cube, which replaces a missing model or mesh.
std::shared_ptr<Model> MissingModel()
{
    // Parsed only once, but each call builds a new model from it. It takes the same way as a model
    // from a file, so its text must keep to that format.
    static const auto shape = ReadJson(R"({"parts": {"missing": {"shapes": [{"box": [1, 1, 1], "color": "#FF00FF"}]}}})");
    return Model::FromValue("Missing", shape.m_value);
}
} // namespace

void RegisterRenderTypes()
{
    RegisterType<Camera>();
    RegisterType<Light>();
    RegisterType<Renderer>();
    RegisterType<MeshRenderer>();
    RegisterType<ModelRenderer>();
    RegisterType<SpriteRenderer>();
    RegisterType<Ground>();
    RegisterType<LineRenderer>();
    RegisterType<TrailRenderer>();
    RegisterType<ParticleSystem>();
    RegisterType<StaticBatch>();
    RegisterType<ImageEffect>();
    RegisterType<Texture>();
    RegisterType<Shader>();
    RegisterType<Material>();
    RegisterType<Mesh>();
    RegisterType<Model>();

    Assets::AddKind<Shader>("shaders", {".glsl"}, LoadShader, Shader::Missing);
    Assets::AddKind<Texture>("textures", {".svg"}, LoadTexture, Texture::White);
    // Create takes arguments and the substitute is called with none, hence the lambda. Each call
    // makes a new material, so changing one substitute leaves the others alone.
    Assets::AddKind<Material>("materials", {".json"}, LoadMaterial, [] { return Material::Create(Shader::Missing()); });
    Assets::AddKind<Model>("models", {".json"}, LoadModel, MissingModel);
    // Shares folder and extension with Model: the type that is asked for decides whether a file
    // becomes a movable model or a fixed mesh.
    Assets::AddKind<Mesh>("models", {".json"}, LoadMesh, [] { return MissingModel()->MakeRestMesh(); });
}

void InstallRender(World& p_world, bool p_drawsFrames)
{
    // Added even when no frames are drawn by the world, because pictures drawn by a direct call
    // need the window's size too.
    p_world.AddSystem(Phase::Input, Graphics::MeasureWindow);
    if (p_drawsFrames)
        p_world.AddSystem(Phase::Drawing, Graphics::DrawWhenChanged);
}
