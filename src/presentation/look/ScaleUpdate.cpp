/*
 * Writes half of the x scale to the renderer's own material at each update: a scale of 3 gives
 * 1.5.
 */
#include "presentation/look/ScaleUpdate.h"

#include "engine/render/renderer/Renderer.h"
#include "presentation/look/MPC.h"

void ScaleUpdate::Update()
{
    const SceneObject* const source = m_parentScale ? Owner().Parent() : &Owner();
    if (auto* const renderer = GetComponent<Renderer>(); renderer && source)
        renderer->OwnMaterial().SetFloat(MPC::Instance().FLOAT_SCALE, source->LocalScale().x * 0.5f);
}
