/*
 * Samples an arc into points with directions, from which a derived class builds the mesh, and
 * controls its growth, life and fading. The ends must be set before Init, which measures the
 * distance, starts the routines and builds the mesh once. After that, Update rebuilds a moving
 * mesh in each frame, while the Move routine only advances the progress that the sampling reads.
 * The ends are kept in world coordinates and made local before each sampling.
 */
#include "presentation/effect/FxArcMesh.h"

#include "engine/object/World.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "presentation/effect/FxArc.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace
{
/// A horizontal direction across the path.
glm::vec3 AnyAcross(const glm::vec3& p_way)
{
    glm::vec3 across = glm::cross(glm::vec3(0, 1, 0), p_way);
    // A vertical path is parallel to the first axis, so a second one takes over. The limit grows
    // with the path's length, so that only the angle counts.
    if (glm::length(across) < 1e-4f * glm::length(p_way))
        across = glm::cross(glm::vec3(0, 0, 1), p_way);
    return glm::length(across) > 0 ? glm::normalize(across) : glm::vec3(1, 0, 0);
}
} // namespace

void FxArcMesh::Start()
{
    if (!m_isStatic || !m_src_tr || !m_dst_tr)
        return;
    SetSrc(m_src_tr->Position());
    SetDst(m_dst_tr->Position());
    Init();
}

void FxArcMesh::Update()
{
    if (!_built || !m_isMoving)
        return;
    ComputePointsNormalsTangents();
    BuildMesh();
}

Mesh& FxArcMesh::OwnMesh() const
{
    auto* renderer = GetComponent<MeshRenderer>();
    return (renderer ? *renderer : Owner().AddComponent<MeshRenderer>()).OwnMesh();
}

void FxArcMesh::Init()
{
    // A pooled object may have faded in an earlier use.
    if (auto* const renderer = GetComponent<MeshRenderer>(); renderer && _color)
        renderer->OwnMaterial().SetColor("_Color", *_color);
    UpdatePositions();
    // Needs the local ends from the call above. Distance and bend height then stay as measured
    // here, until the next Init.
    _distance = glm::distance(_src, _dst);
    _modifiedBendHeight = m_bendHeight * (m_isRelativeToDistance ? RelativeTo(_distance) : 1);
    if (m_lifeTime > 0)
        StartRoutine(WaitTillDeath());
    // Must be set before the first sampling: a growing mesh starts with all its points at the
    // source.
    _curveCurrentProgress = m_isMoving ? 0 : 1;
    if (m_isMoving)
        StartRoutine(Move());
    ComputePointsNormalsTangents();
    BuildMesh();
    _built = true;
}

/// Calculates the local ends from those in the world each time, because the object may have moved.
void FxArcMesh::UpdatePositions()
{
    _src = Owner().ToLocal(_worldSrc);
    _dst = Owner().ToLocal(_worldDst);
    _mid = (_dst - _src) * 0.5f;
}

void FxArcMesh::ComputePointsNormalsTangents()
{
    UpdatePositions();
    // Fewer than two points would make the division by count - 1 fail.
    const int count = std::max(PointCount(), 2);
    const auto sample = [&](int p_index)
    {
        // The points share the grown part evenly: at a progress of 0.5, five points lie at 0,
        // 0.125, 0.25, 0.375 and 0.5.
        const float place = _curveCurrentProgress * static_cast<float>(p_index) / static_cast<float>(count - 1);
        return SampleParabola(_src, _dst, _modifiedBendHeight, m_bendAngle, place);
    };
    _points.resize(static_cast<std::size_t>(count));
    for (int i = 0; i < count; ++i)
    {
        // For the last point, next lies one step beyond the grown part, so that it gets a
        // direction too.
        const glm::vec3 point = sample(i), next = sample(i + 1), way = next - point;
        const glm::vec3 tangent = glm::length(way) > 0 ? glm::normalize(way) : glm::vec3(0);
        const glm::vec3 from = point - _mid, to = next - _mid, across = glm::cross(from, to);
        // On a straight line through _mid both vectors are parallel, and their cross product is zero.
        const bool isStraight = glm::length(across) <= 1e-4f * glm::length(from) * glm::length(to);
        // At the start of the growth the tangent is zero, and the whole path gives the direction
        // instead.
        const glm::vec3 normal = isStraight ? AnyAcross(tangent == glm::vec3(0) ? _dst - _src : tangent) : glm::normalize(across);
        _points[static_cast<std::size_t>(i)] = {point, normal, tangent, RotateAround(normal, glm::vec3(0), tangent, 90)};
    }
}

Routine FxArcMesh::Move()
{
    const float duration = _distance / m_speed;
    while (_curveCurrentProgress < 1)
    {
        co_await EndOfFrame();
        const float seconds = Clock::Current().DeltaTime();
        // A path of length 2 at a speed of 0.5 takes 4 seconds, so a frame of 0.1 seconds adds
        // 0.025. A path without length is complete at once.
        _curveCurrentProgress = duration > 0 ? std::min(_curveCurrentProgress + seconds / duration, 1.0f) : 1;
    }
}

Routine FxArcMesh::WaitTillDeath()
{
    co_await Seconds(m_lifeTime);
    // FadeTo destroys the object itself when it ends, so this is done here only without fading.
    if (m_fadingTime > 0)
        StartRoutine(FadeTo(0, m_fadingTime));
    else if (m_destroyAtEnd)
        Destroy(&Owner());
}

Routine FxArcMesh::FadeTo(float p_alpha, float p_time)
{
    const Ref<MeshRenderer> renderer = GetComponent<MeshRenderer>();
    if (renderer)
    {
        const Color start = renderer->OwnMaterial().GetColor("_Color");
        // Remembered only the first time, so that a later fade doesn't replace the original
        // colour, which Init restores, with a faded one.
        if (!_color)
            _color = start;
        // The renderer may vanish while the routine waits, so it is checked before each step. With
        // a time of 0, one step is enough.
        for (float progress = 0; progress < 1 && renderer; progress += p_time > 0 ? Clock::Current().DeltaTime() / p_time : 1)
        {
            renderer->OwnMaterial().SetColor("_Color", start.WithAlpha(start.a + (p_alpha - start.a) * progress));
            co_await EndOfFrame();
        }
        // The loop ends without drawing a progress of 1, so the final alpha is set here.
        if (renderer)
            renderer->OwnMaterial().SetColor("_Color", start.WithAlpha(p_alpha));
    }
    if (m_destroyAtEnd)
        Destroy(&Owner());
}
