/*
 * Checks that Camera's conversions between world, screen and ray agree with each other, for both
 * projections, and that Camera::Main() follows tag and activity.
 */
#include "engine/render/Camera.h"

#include "engine/render/Studio.h"

#include <glm/gtx/string_cast.hpp>

namespace
{
void ExpectNear(const glm::vec3& p_found, const glm::vec3& p_expected)
{
    EXPECT_LT(glm::distance(p_found, p_expected), 1e-3f) << glm::to_string(p_found) << " is not " << glm::to_string(p_expected);
}
} // namespace

class CameraPoints : public Studio,
                     public testing::WithParamInterface<bool>
{
};

TEST_P(CameraPoints, ScreenAndWorldAgree)
{
    Graphics::SetSize(200, 100);
    // True is the orthographic view, false the one with perspective.
    m_camera->m_orthographic = GetParam();
    m_camera->Owner().SetLocalPosition({3, 30, -27.5f});
    m_camera->Owner().SetLocalEuler({47, 20, 0});
    const SceneObject& object = m_camera->Owner();
    const glm::vec3 ahead = object.Position() + object.Forward() * 20.0f;
    // A point 20 ahead lies in the middle of the 200 by 100 screen, and its z is the distance.
    ExpectNear(m_camera->WorldToScreen(ahead), {100, 50, 20});
    EXPECT_GT(m_camera->WorldToScreen(ahead + object.Right()).x, 100);
    EXPECT_GT(m_camera->WorldToScreen(ahead + object.Up()).y, 50);

    const glm::vec3 point = m_camera->ScreenToWorld({40, 80, 12});
    ExpectNear(m_camera->WorldToScreen(point), {40, 80, 12});
    const Ray ray = m_camera->ScreenPointToRay({40, 80});
    // The dot product is how far along the ray the point lies, so At() gives the nearest spot on
    // the ray. It equals the point only if the ray passes through it.
    ExpectNear(ray.At(glm::dot(point - ray.m_origin, ray.m_direction)), point);
}
INSTANTIATE_TEST_SUITE_P(Views, CameraPoints, testing::Bool());

using CameraTest = Studio;

TEST_F(CameraTest, TheMainCameraIsFoundByItsTagWhileItRuns)
{
    EXPECT_EQ(Camera::Main(), nullptr);
    m_camera->Owner().m_tag = "MainCamera";
    EXPECT_EQ(Camera::Main(), m_camera.Get());
    m_camera->Owner().SetActive(false);
    EXPECT_EQ(Camera::Main(), nullptr);
}
