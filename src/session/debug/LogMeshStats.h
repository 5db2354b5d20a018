#pragma once
// Tells the log whether the points of its object's mesh can be read: colliders and batches need them.
#include "engine/object/Component.h"

class LogMeshStats : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(LogMeshStats, (Component), (), (), ())
};
