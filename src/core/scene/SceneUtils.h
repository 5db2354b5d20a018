#pragma once
// The toolbox's operations on whole trees of scene objects. Nothing happens for null.
#include "engine/object/Object.h"
#include "engine/object/Routine.h"

#include <string_view>

class Animator;
class SceneObject;

namespace Quorvel::Utils
{
void SetLayerRecursively(SceneObject* p_object, int p_layer);
/// The first object of this name, the parent itself included, in the order of the tree; inactive ones too.
SceneObject* FindTransform(SceneObject* p_parent, std::string_view p_name);
/// Of the object and its active descendants.
void ToggleRenderersOfChildren(SceneObject* p_parent, bool p_state);

// Routines, to be started on a component that lives long enough.
Routine SetActiveAtEndOfFrame(Ref<SceneObject> p_go, bool p_activate);
/// Destroys the animated object when its animation has played to the end. One that repeats never does.
Routine DestroyAfterAnimationEnd(Ref<Animator> p_anim);
} // namespace Quorvel::Utils
