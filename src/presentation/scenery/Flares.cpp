/*
 * Shares the sun's colour with the shaders, and draws a flare on a quad that is built once for the
 * main camera and then scaled with its zoom.
 */
#include "presentation/scenery/Flares.h"

#include "engine/render/Camera.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "session/SessionState.h"
#include "world/Map.h"

void LightFlare::Start()
{
    // Without a current map the colour set on the component is used.
    if (const auto map = Session::MapCurrent())
        m_sunColor = map->m_sunColor;
    Shader::SetShared("_FlareColor", {m_sunColor.r, m_sunColor.g, m_sunColor.b, m_sunColor.a});
}

void SunFlare::Start()
{
    _camera = Camera::Main();
    if (!_camera)
        return;
    std::vector<glm::vec3> corners;
    // These corners are in the camera's space but are drawn in this object's, so the two must
    // coincide for the quad to cover this part of the view. Their order fits the uvs and triangles
    // below.
    for (const glm::vec2& corner : {glm::vec2(-0.1f, 0.4f), {-0.1f, 1.1f}, {0.6f, 0.4f}, {0.6f, 1.1f}})
        corners.push_back(_camera->Owner().ToLocal(_camera->ViewToWorld(glm::vec3(corner, _camera->m_nearPlane + 1))));
    auto& renderer = Owner().AddComponent<MeshRenderer>();
    renderer.SetMaterial(m_material);
    renderer.m_sortingLayer = "Overlay";
    Mesh& mesh = renderer.OwnMesh();
    mesh.SetPoints(std::move(corners));
    mesh.SetUvs({{0, 0}, {0, 1}, {1, 0}, {1, 1}});
    mesh.SetTriangles({0, 1, 2, 2, 1, 3});
    mesh.RecalculateNormals();
    _size = _camera->m_orthographicSize;
}

void SunFlare::Update()
{
    // If the orthographic size grows from 5 to 10, the scale becomes 2 and the flare keeps its
    // share of the picture.
    if (_camera && _size > 0)
        Owner().SetLocalScale(glm::vec3(_camera->m_orthographicSize / _size));
}
