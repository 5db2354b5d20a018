#include "base/view/FirstView.h"

#include "base/view/BuildingDisplay.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/camera/CameraZoom.h"

#include <algorithm>
#include <glm/common.hpp>
#include <limits>

namespace
{
/// Of the picture, from 0 to 1.
struct ViewPart
{
    glm::vec2 m_min{std::numeric_limits<float>::max()};
    glm::vec2 m_max{std::numeric_limits<float>::lowest()};

    void Include(const glm::vec2& p_point)
    {
        m_min = glm::min(m_min, p_point);
        m_max = glm::max(m_max, p_point);
    }
    glm::vec2 Size() const { return m_max - m_min; }
};

/// How far the picture must move along one axis until the part lies in the room. One that is too large gets its middle.
float WayInto(float p_min, float p_max, float p_roomMin, float p_roomMax)
{
    if (p_max - p_min > p_roomMax - p_roomMin)
        return (p_min + p_max - p_roomMin - p_roomMax) / 2;
    return std::min(0.0f, p_min - p_roomMin) + std::max(0.0f, p_max - p_roomMax);
}
} // namespace

void FirstView::Start()
{
    Camera* const camera = Camera::Main();
    auto* const pan = camera ? camera->GetComponent<CameraPan>() : nullptr;
    auto* const zoom = camera ? camera->GetComponent<CameraZoom>() : nullptr;
    if (!pan || !zoom)
        return;
    const auto measure = [&]
    {
        ViewPart part;
        for (const auto& building : World::Current().FindComponents<BuildingDisplay>())
            if (building->IsInUse())
                for (const glm::vec3& corner : {glm::vec3(-m_width, 0, -m_width), glm::vec3(m_width, m_height, 0)})
                    part.Include(glm::vec2(camera->WorldToView(building->Owner().Position() + corner)));
        return part;
    };
    ViewPart part = measure();
    if (part.m_min.x > part.m_max.x)
        return;
    const ViewPart room{{m_margin, m_margin}, {1 - m_margin, 1 - m_topBar}};
    const glm::vec2 wider = part.Size() / room.Size();
    const float largest = std::max(camera->m_orthographicSize, std::min(m_largestZoom, CameraZoom::m_zoomOutMax));
    camera->m_orthographicSize = std::min(camera->m_orthographicSize * std::max({1.0f, wider.x, wider.y}), largest);
    zoom->m_zoomCurrent = camera->m_orthographicSize;

    part = measure();
    const glm::vec3 corner = pan->BottomLeft();
    const glm::vec3 way = (pan->BottomRight() - corner) * WayInto(part.m_min.x, part.m_max.x, room.m_min.x, room.m_max.x) +
                          (pan->TopLeft() - corner) * WayInto(part.m_min.y, part.m_max.y, room.m_min.y, room.m_max.y);
    camera->Owner().SetPosition(camera->Owner().Position() + glm::vec3(way.x, 0, way.z));
    pan->ConstrainToBounds();
}
