#pragma once
// A world with a camera and a small offscreen picture, for tests that look at what was drawn.
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderSetup.h"
#include "engine/render/renderer/MeshRenderer.h"

#include <gtest/gtest.h>

class Studio : public testing::Test
{
protected:
    static constexpr int kSize = 64;

    /// With p_drawsEveryFrame false, only Draw makes pictures.
    explicit Studio(bool p_drawsEveryFrame = true) : _drawsEveryFrame(p_drawsEveryFrame)
    {
        RegisterContentTypes();
        RegisterRenderTypes();
        InstallRender(m_world, p_drawsEveryFrame);
        // Looks at a square of two metres around the origin.
        SceneObject& object = SceneObject::Create("Camera");
        object.SetLocalPosition({0, 0, -10});
        m_camera = &object.AddComponent<Camera>();
        m_camera->m_orthographic = true;
        m_camera->m_orthographicSize = 1;
    }

    /// Draws a frame, and keeps its picture for At. False without a graphics driver.
    bool Draw()
    {
        if (!Graphics::Open("Test", kSize, kSize))
            return false;
        m_world.Frame(0.02);
        if (!_drawsEveryFrame)
            Graphics::DrawFrame();
        m_pixels = Graphics::ReadPixels();
        return true;
    }
    /// The colour at a place inside the picture, as "#RRGGBB". The lower left corner is (0, 0), the upper right one (1, 1).
    std::string At(float p_x, float p_y) const
    {
        const auto column = static_cast<std::size_t>(p_x * kSize), row = static_cast<std::size_t>((1 - p_y) * kSize);
        const std::uint8_t* const pixel = &m_pixels.at((row * kSize + column) * 4);
        return fmt::format("#{:02X}{:02X}{:02X}", pixel[0], pixel[1], pixel[2]);
    }

    /// A square of one colour that faces the camera, as an unlit object.
    static MeshRenderer& AddSquare(const char* p_color, const glm::vec3& p_center, float p_size = 1)
    {
        auto mesh = std::make_shared<Mesh>();
        mesh->SetPoints({{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}});
        mesh->SetUvs({{0, 1}, {0, 0}, {1, 0}, {1, 1}});
        mesh->SetTriangles({0, 1, 2, 0, 2, 3});
        SceneObject& object = SceneObject::Create("Square");
        object.SetLocalPosition(p_center);
        object.SetLocalScale(glm::vec3(p_size));
        MeshRenderer& renderer = object.AddComponent<MeshRenderer>();
        renderer.m_mesh = mesh;
        renderer.SetMaterial(Material::Create(Assets::Load<Shader>("Unlit")));
        renderer.OwnMaterial().SetColor("_Color", Color::FromText(p_color).value());
        return renderer;
    }

    World m_world;
    Ref<Camera> m_camera;
    std::vector<std::uint8_t> m_pixels;

private:
    const bool _drawsEveryFrame;
};
