#pragma once
// Colours all vertices of its object's mesh when it starts. Their alpha stays.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

class SetVertexColor : public Component
{
public:
    Color color;

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(SetVertexColor, (Component), (color), (), ())
};
