/*
 * Recalculates the field of view each frame from the angle remembered at the start, so that the
 * widening doesn't add up.
 */
#include "presentation/camera/KeepWidth.h"

#include "engine/render/Camera.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

void KeepWidth::Start()
{
    if (const Camera* const camera = GetComponent<Camera>())
        _fieldOfView = camera->m_fieldOfView;
}

void KeepWidth::LateUpdate()
{
    Camera* const camera = GetComponent<Camera>();
    if (!camera)
        return;
    // At 4:3 the factor is 1.78 / 1.33 = 1.33, which turns 60 degrees into about 75.
    const float height = std::tan(glm::radians(_fieldOfView) / 2) * std::max(1.0f, m_aspect / camera->Aspect());
    camera->m_fieldOfView = glm::degrees(2 * std::atan(height));
}
