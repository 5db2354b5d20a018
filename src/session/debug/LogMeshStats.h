#pragma once
// Logs at the start whether its object has a mesh with points. Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

class LogMeshStats : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(LogMeshStats, (Component), (), (), ())
};
