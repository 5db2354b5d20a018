#pragma once
// What units and other animated owners of sequences look like: the places on their bodies, colours, bodies, trails, size.
#include "presentation/effect/FxSlotName.h"

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <memory>
#include <string>

class AnimatorSwap;
class MeshSwap;
class Sequence;

/// Whose place an effect begins at, seen from the owner.
enum class TargetChoice
{
    Me,
    MyHero,
    MyGroup,
    MyTargetedUnit,
    MyTargetedGroup,
    Custom ///< a position in a shared context
};
BOOST_DESCRIBE_ENUM(TargetChoice, Me, MyHero, MyGroup, MyTargetedUnit, MyTargetedGroup, Custom)

class VisualMethods
{
public:
    /// Turns one element towards a slot of another.
    static void LookAtObject(Sequence& p_sequence, const std::string& p_object, const std::string& p_target, FxSlotName p_slotName);
    /// Writes a place of the world into the materials of the owner's body. Where it finds none, that is its group's centre.
    static void SetEffectOrigin(Sequence& p_sequence, const std::string& propertyName, TargetChoice p_targetChoice,
                                const std::string& p_sharedContext, const std::string& p_positionName);

    // On the owner, or on "@targets". All of them must be units.
    static void EnableTrail(Sequence& p_sequence, bool p_onSelf, bool p_enable);
    /// Covers the body with white light: 0 is none, 1 is all.
    static void ChangeColor(Sequence& p_sequence, float p_newColor, bool p_onSelf);

    static void EnableSlot(Sequence& p_sequence, const std::string& p_slotOwner, FxSlotName p_slotName, bool p_enable);
    /// What a slot of the unit holds under this name.
    static void DestroySceneObjectInSlot(Sequence& p_sequence, const std::string& p_unitName, FxSlotName p_slotName,
                                         const std::string& p_sceneObjectName, float p_delay);

    /// Another body for the owner unit: one for the player's side, one for the other.
    static void SwapMeshData(Sequence& p_sequence, const std::shared_ptr<MeshSwap>& p_mesh);
    /// Other movements for the owner unit: on foot or mounted.
    static void SwapAnimatorController(Sequence& p_sequence, const std::shared_ptr<AnimatorSwap>& p_newController);
    /// Shows one of the owner's bodies, by its number from 0, and hides the others, but for the excluded one (below 0: none).
    static void ToggleSkinnedMeshRenderer(Sequence& p_sequence, int p_index, int p_exclude);
    /// Scene objects in the agent's context.
    static void ResizeObject(Sequence& p_sequence, const std::string& p_targetGroup, float p_newScale);

private:
    BOOST_DESCRIBE_CLASS(VisualMethods, (),
                         (LookAtObject, SetEffectOrigin, EnableTrail, ChangeColor, EnableSlot, DestroySceneObjectInSlot, SwapMeshData,
                          SwapAnimatorController, ToggleSkinnedMeshRenderer, ResizeObject),
                         (), ())
};
