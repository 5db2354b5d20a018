#pragma once
// Helpers for scene objects. They do nothing for null.
#include "engine/object/Object.h"
#include "engine/object/Routine.h"

#include <string_view>

class Animator;
class SceneObject;

namespace Quorvel::Utils
{
void SetLayerRecursively(SceneObject* p_object, int p_layer);
/// The first object in the tree that has this name, even p_parent itself or an inactive one; null when there is none.
SceneObject* FindTransform(SceneObject* p_parent, std::string_view p_name);
/// Enables or disables the renderers of the object and its active descendants.
void ToggleRenderersOfChildren(SceneObject* p_parent, bool p_state);

// Routines. Start them on a component that lives long enough.
Routine SetActiveAtEndOfFrame(Ref<SceneObject> p_go, bool p_activate);
/// Destroys the animator's object once its animation has ended or the animator is off. An animation that repeats never ends.
Routine DestroyAfterAnimationEnd(Ref<Animator> p_anim);
} // namespace Quorvel::Utils
