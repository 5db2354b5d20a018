#pragma once
// Small scripts that correct renderers whenever their object is enabled. Kept for content: no scene, template or code uses them yet.
#include "engine/object/Component.h"

#include <string>

/// Clears the trails of its object and the children.
class ResetTrailRenderer : public Component
{
public:
    void OnEnable() override;

    BOOST_DESCRIBE_CLASS(ResetTrailRenderer, (Component), (), (), ())
};

/// Sets the sorting layer and order of the particles on its object.
class SetRendererSortinglayer : public Component
{
public:
    std::string m_sortingLayerName;
    int m_sortingOrder = 0;

    void OnEnable() override;

    BOOST_DESCRIBE_CLASS(SetRendererSortinglayer, (Component), (m_sortingLayerName, m_sortingOrder), (), ())
};
