#pragma once
// Logs whether the points of its object's mesh can be read, as colliders and batches need.
#include "engine/object/Component.h"

class LogMeshStats : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(LogMeshStats, (Component), (), (), ())
};
