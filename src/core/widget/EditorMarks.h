#pragma once
// Marks for people who build scenes. They change nothing in the game. Kept for content: no scene, template or code uses them yet.
#include "engine/object/Component.h"
#include "engine/platform/Log.h"

/// Marks a radius around its object.
class SphericGizmo : public Component
{
public:
    float m_radius = 0;

private:
    BOOST_DESCRIBE_CLASS(SphericGizmo, (Component), (m_radius), (), ())
};

class ToggleVisibility : public Component
{
private:
    BOOST_DESCRIBE_CLASS(ToggleVisibility, (Component), (), (), ())
};

struct SetNavmeshVisibilityEvent
{
    SetNavmeshVisibilityEvent() { Log::Info("Navmesh Visibility"); }
};
