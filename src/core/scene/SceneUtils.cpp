/*
 * Walks object trees to set layers, find names and switch renderers, and offers two routines that
 * act on an object later. The routines hold a Ref and test it again after each wait, because the
 * object may be destroyed in between.
 */
#include "core/scene/SceneUtils.h"

#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/render/renderer/Renderer.h"

namespace
{
// Judges by the first layer alone: it plays while its time is below 1, or without end if the
// current state loops.
bool IsPlaying(const Animator& p_animator)
{
    if (!p_animator.IsRunning() || !p_animator.IsInitialized() || p_animator.LayerCount() == 0)
        return false;
    const AnimatorLayer& layer = p_animator.m_controller->m_layers.front();
    const int state = layer.Find(p_animator.CurrentState());
    // Find may return a negative index, which must not reach m_states.
    return p_animator.NormalizedTime() < 1 || (state >= 0 && layer.m_states[state].Loops());
}
} // namespace

namespace Quorvel::Utils
{
void SetLayerRecursively(SceneObject* p_object, int p_layer)
{
    if (!p_object)
        return;
    p_object->m_layer = p_layer;
    for (std::size_t i = 0; i < p_object->ChildCount(); ++i)
        SetLayerRecursively(&p_object->ChildAt(i), p_layer);
}

// Searches depth first: a match deep below the first child comes before the second child itself.
SceneObject* FindTransform(SceneObject* p_parent, std::string_view p_name)
{
    if (!p_parent || p_parent->Name() == p_name)
        return p_parent;
    for (std::size_t i = 0; i < p_parent->ChildCount(); ++i)
        if (SceneObject* found = FindTransform(&p_parent->ChildAt(i), p_name))
            return found;
    return nullptr;
}

void ToggleRenderersOfChildren(SceneObject* p_parent, bool p_state)
{
    if (!p_parent)
        return;
    for (const auto& renderer : p_parent->GetComponentsInChildren<Renderer>())
        renderer->SetEnabled(p_state);
}

Routine SetActiveAtEndOfFrame(Ref<SceneObject> p_go, bool p_activate)
{
    co_await EndOfFrame();
    if (p_go)
        p_go->SetActive(p_activate);
}

Routine DestroyAfterAnimationEnd(Ref<Animator> p_anim)
{
    if (!p_anim)
        co_return;
    // Waits a frame before the first test, so an animator that isn't running yet when the routine
    // starts isn't judged at once.
    do
        co_await NextFrame();
    while (p_anim && IsPlaying(*p_anim));
    if (p_anim)
        Destroy(&p_anim->Owner());
}
} // namespace Quorvel::Utils
