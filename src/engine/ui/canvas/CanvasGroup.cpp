/*
 * Finds out whether an object may be used by walking up its parents: one enabled group that is not
 * interactable locks everything below it.
 */
#include "engine/ui/canvas/CanvasGroup.h"

bool CanvasGroup::IsInteractable(const SceneObject& p_object)
{
    for (const SceneObject* object = &p_object; object; object = object->Parent())
        if (const auto* const group = object->GetComponent<CanvasGroup>(); group && group->IsEnabled() && !group->m_interactable)
            return false;
    return true;
}

std::uint64_t CanvasGroup::Fingerprint() const
{
    return HashAll(m_alpha, m_interactable, m_blocksTouches);
}
