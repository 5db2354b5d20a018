/*
 * Gives each interface component its object's rectangle, adding one when first asked for it.
 */
#include "engine/ui/UiComponent.h"

#include "engine/ui/RectTransform.h"

RectTransform& UiComponent::GetRect() const
{
    RectTransform* const rect = Owner().GetComponent<RectTransform>();
    return rect ? *rect : Owner().AddComponent<RectTransform>();
}

void UiComponent::Awake()
{
    GetRect();
}
