#pragma once
// An asset that changes the look of units and objects for scripts: colours and numbers of their materials over time, and other materials at
// the start and end. The code that plays it writes the values into each renderer's own material.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Asset.h"

#include <memory>
#include <string>
#include <vector>

class Material;

struct MaterialAnimationElement
{
    std::string m_name; ///< name of the shader's value

    BOOST_DESCRIBE_CLASS(MaterialAnimationElement, (), (m_name), (), ())
};

struct MaterialAnimationColor : MaterialAnimationElement
{
    Gradient m_value;                   ///< time 0 to 1 is the whole animation
    std::string m_multiplyColorStart{}; ///< colours of the ColorPalette, blended over the time; white without one
    std::string m_multiplyColorEnd{};

    Color AnimatedColor(float p_percent);
    /// Looks up the palette's colours. AnimatedColor does so itself, but only once.
    void UpdateColors();

    BOOST_DESCRIBE_CLASS(MaterialAnimationColor, (MaterialAnimationElement), (m_value, m_multiplyColorStart, m_multiplyColorEnd), (), ())

private:
    Color _colorFirst{}, _colorLast{};
    bool _init = false;
};

struct MaterialAnimationFloat : MaterialAnimationElement
{
    AnimationCurve m_value; ///< time 0 to 1 is the whole animation

    BOOST_DESCRIBE_CLASS(MaterialAnimationFloat, (MaterialAnimationElement), (m_value), (), ())
};

/// Another material and sorting layer for the target's renderers.
struct MaterialSwap
{
    std::string m_sortingLayerName; ///< empty: layer and order stay
    int m_sortingOrder = 0;
    std::shared_ptr<Material> m_material; ///< null: the material stays

    BOOST_DESCRIBE_CLASS(MaterialSwap, (), (m_sortingLayerName, m_sortingOrder, m_material), (), ())
};

class MaterialAnimation : public DataAsset
{
public:
    /// ActionSystemMaterial::AnimateMaterial replaces a running animation only by one of a higher priority.
    int m_priority = 0;
    MaterialSwap m_swapAtStart;
    float m_time = 0; ///< seconds
    std::vector<MaterialAnimationColor> m_animatedColors;
    std::vector<MaterialAnimationFloat> m_animatedFloats;
    MaterialSwap m_swapAtEnd;

    BOOST_DESCRIBE_CLASS(MaterialAnimation, (DataAsset),
                         (m_priority, m_swapAtStart, m_time, m_animatedColors, m_animatedFloats, m_swapAtEnd), (), ())
};
