#pragma once
// Functions that change how units and other scene objects look.
#include "presentation/effect/FxSlotName.h"

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <memory>
#include <string>

class AnimatorSwap;
class MeshSwap;
class Sequence;

/// Where an effect begins, as seen from the owner.
enum class TargetChoice
{
    Me,
    MyHero,
    MyGroup,
    MyTargetedUnit,
    MyTargetedGroup,
    Custom ///< a position in a shared context, or in the sequence's own
};
BOOST_DESCRIBE_ENUM(TargetChoice, Me, MyHero, MyGroup, MyTargetedUnit, MyTargetedGroup, Custom)

class VisualMethods
{
public:
    /// Turns one element towards a slot of another.
    static void LookAtObject(Sequence& p_sequence, const std::string& p_object, const std::string& p_target, FxSlotName p_slotName);
    /// Writes the effect's origin into the materials of the owner's body. Without an origin, takes the centre of the owner's group.
    static void SetEffectOrigin(Sequence& p_sequence, const std::string& propertyName, TargetChoice p_targetChoice,
                                const std::string& p_sharedContext, const std::string& p_positionName);

    // EnableTrail and ChangeColor act on the owner, or on "@targets". All of them must be units.
    static void EnableTrail(Sequence& p_sequence, bool p_onSelf, bool p_enable);
    /// Whitens the body until the next call: 0 shows its own colours, 1 is pure white.
    static void ChangeColor(Sequence& p_sequence, float p_newColor, bool p_onSelf);

    static void EnableSlot(Sequence& p_sequence, const std::string& p_slotOwner, FxSlotName p_slotName, bool p_enable);
    static void DestroySceneObjectInSlot(Sequence& p_sequence, const std::string& p_unitName, FxSlotName p_slotName,
                                         const std::string& p_sceneObjectName, float p_delay);

    /// Gives the owner unit another body: p_mesh has one for the player's side and one for the other.
    static void SwapMeshData(Sequence& p_sequence, const std::shared_ptr<MeshSwap>& p_mesh);
    /// Gives the owner unit another animator controller, for riders or for units on foot.
    static void SwapAnimatorController(Sequence& p_sequence, const std::shared_ptr<AnimatorSwap>& p_newController);
    /// Shows one of the owner's bodies, counted from 0, and hides the others. The body p_exclude stays as it is; below 0: none.
    static void ToggleSkinnedMeshRenderer(Sequence& p_sequence, int p_index, int p_exclude);
    /// Sets the local scale of the scene objects of a group in the agent's context.
    static void ResizeObject(Sequence& p_sequence, const std::string& p_targetGroup, float p_newScale);

private:
    BOOST_DESCRIBE_CLASS(VisualMethods, (),
                         (LookAtObject, SetEffectOrigin, EnableTrail, ChangeColor, EnableSlot, DestroySceneObjectInSlot, SwapMeshData,
                          SwapAnimatorController, ToggleSkinnedMeshRenderer, ResizeObject),
                         (), ())
};
