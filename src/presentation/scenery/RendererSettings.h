#pragma once
// Small scripts that put renderers right whenever their object is switched on.
// Kept for content: no scene, template or code uses them yet.
#include "engine/object/Component.h"

#include <string>

/// Objects from a pool don't draw the way from where they were last.
class ResetTrailRenderer : public Component
{
public:
    void OnEnable() override;

    BOOST_DESCRIBE_CLASS(ResetTrailRenderer, (Component), (), (), ())
};

/// Of the particles on its object.
class SetRendererSortinglayer : public Component
{
public:
    std::string m_sortingLayerName;
    int m_sortingOrder = 0;

    void OnEnable() override;

    BOOST_DESCRIBE_CLASS(SetRendererSortinglayer, (Component), (m_sortingLayerName, m_sortingOrder), (), ())
};
