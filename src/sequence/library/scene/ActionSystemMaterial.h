#pragma once
// How sequences change the look of units and objects: a MaterialAnimation writes colours and numbers into their materials over time, and
// may put other materials on them at its start and end. The component AnimateMaterial (motion/) plays it.
#include "engine/object/Color.h"
#include "engine/object/Object.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>
#include <vector>

class MaterialAnimation;
class SceneObject;
class Sequence;
struct MaterialSwap;

/// The objects whose look changes, and how they are painted.
struct MaterialTarget
{
    std::vector<Ref<SceneObject>> m_transforms;
    bool m_skinnedMesh = true;      ///< changes the ModelRenderers, else the MeshRenderers
    bool m_setArmyColor = false;    ///< repaints the side's colour after each swap of materials
    bool m_defineArmyColor = false; ///< with m_setArmyColor: m_newColor replaces the side's colour
    Color m_newColor;
};

class ActionSystemMaterial
{
public:
    /// Plays the animation on the owner unit or its whole group, unless the owner already plays one of the same or a higher priority.
    static void AnimateMaterial(Sequence& p_sequence, const std::shared_ptr<MaterialAnimation>& p_animation, bool p_onGroup,
                                bool p_setArmyColor);
    /// Plays the animation on the owner's object, in place of any other that runs there.
    static void AnimateMaterialGeneric(Sequence& p_sequence, const std::shared_ptr<MaterialAnimation>& p_animation, bool p_setArmyColor,
                                       bool p_defineArmyColor, const Color& p_newColor, bool p_skinnedMesh);
    /// The same on an object of the context.
    static void AnimateMaterialVariableGeneric(Sequence& p_sequence, const std::shared_ptr<MaterialAnimation>& p_animation,
                                               const std::string& p_variableName, bool p_setArmyColor, bool p_defineArmyColor,
                                               const Color& p_newColor, bool p_skinnedMesh);

    /// Gives the target other materials. With m_setArmyColor, also paints the side's colour, even when p_material is empty.
    static void SwapMaterial(const MaterialTarget& p_target, const MaterialSwap& p_material);
    /// Shows the animation as it looks after p_time seconds.
    static void AnimMaterial(const MaterialTarget& p_target, MaterialAnimation& p_animation, float p_time);

private:
    static void Start(SceneObject& p_object, const std::shared_ptr<MaterialAnimation>& p_animation, MaterialTarget p_target);

    BOOST_DESCRIBE_CLASS(ActionSystemMaterial, (), (AnimateMaterial, AnimateMaterialGeneric, AnimateMaterialVariableGeneric), (), ())
};
