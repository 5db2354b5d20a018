#pragma once
// The place on the map of a token of a hero's skill. The token owns it and receives its event.
#include "core/event/NotificationSystem.h"
#include "engine/object/Object.h"

#include <glm/vec3.hpp>

class DeployPosition;

struct DeployPositionUpdateEvent
{
    std::shared_ptr<DeployPosition> m_deployPosition;
};

class DeployPosition : public Object
{
public:
    glm::vec3 m_position{0};

    void SetDeployPosition(const glm::vec3& p_position)
    {
        m_position = p_position;
        NotificationSystem::Publish(DeployPositionUpdateEvent{Share(*this)});
    }
};
