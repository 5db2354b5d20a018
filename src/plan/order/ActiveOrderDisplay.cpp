/*
 * Switches between the objects for the kinds of order by matching their names with the kind's
 * description. Colours go only to the objects of the kind asked for, so after SetType they have to
 * be set again.
 */
#include "plan/order/ActiveOrderDisplay.h"

#include "core/util/Utils.h"
#include "engine/render/renderer/LineRenderer.h"
#include "plan/order/ActiveOrderArrowDisplay.h"
#include "plan/order/SplineTrailRenderer.h"

#include <algorithm>

namespace
{
// An object whose name matches no description is never shown by SetType.
bool Shows(const Ref<SceneObject>& p_object, ActiveOrderType p_type)
{
    return p_object && p_object->Name() == Quorvel::Utils::GetEnumDescription(p_type);
}
} // namespace

void ActiveOrderDisplay::Awake()
{
    auto* const trail = GetComponent<SplineTrailRenderer>();
    if (!trail)
        return;
    // Collects the lines of all the objects at once, so SetType need not tell the trail about a
    // change of kind.
    std::vector<Ref<LineRenderer>> lines;
    for (const Ref<SceneObject>& object : m_objectDisplayed)
        if (object)
            std::ranges::copy(object->GetComponentsInChildren<LineRenderer>(true), std::back_inserter(lines));
    trail->SetLines(std::move(lines));
}

void ActiveOrderDisplay::SetType(ActiveOrderType p_type)
{
    // Relies on the template: _type starts as Normal, so a first call with Normal changes nothing
    // and leaves active whatever was active.
    if (_type == p_type)
        return;
    _type = p_type;
    // A kind without an object of its own hides them all.
    for (const Ref<SceneObject>& object : m_objectDisplayed)
        if (object)
            object->SetActive(Shows(object, p_type));
}

SceneObject* ActiveOrderDisplay::Displayed(ActiveOrderType p_type) const
{
    const auto found = std::ranges::find_if(m_objectDisplayed, [&](const auto& p_object) { return Shows(p_object, p_type); });
    return found == m_objectDisplayed.end() ? nullptr : found->Get();
}

void ActiveOrderDisplay::SetColorForType(ActiveOrderType p_type, const std::optional<Color>& p_litColor,
                                         const std::optional<Color>& p_unlitColor, const std::optional<Color>& p_shadowColor)
{
    for (const Ref<SceneObject>& object : m_objectDisplayed)
        if (auto* const arrow = Shows(object, p_type) ? object->GetComponent<ActiveOrderArrowDisplay>() : nullptr)
            arrow->SetColor(p_litColor, p_unlitColor, p_shadowColor);
}

void ActiveOrderDisplay::SetColor(const std::optional<Color>& p_litColor, const std::optional<Color>& p_unlitColor,
                                  const std::optional<Color>& p_shadowColor)
{
    SetColorForType(_type, p_litColor, p_unlitColor, p_shadowColor);
}
