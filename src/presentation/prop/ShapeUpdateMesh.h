#pragma once
// Makes the ribbons of the Loft on the same object follow another line.
#include "engine/object/Component.h"

class SplineShape;

class ShapeUpdateMesh : public Component
{
public:
    bool updateCollider = false; ///< the MeshCollider gets the new mesh too, at the end of the frame

    void UpdateMesh(SplineShape* p_path);

private:
    Routine UpdateCollider();

    BOOST_DESCRIBE_CLASS(ShapeUpdateMesh, (Component), (updateCollider), (), ())
};
