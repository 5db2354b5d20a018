/*
 * A click or code switches the toggle, which shows its mark and switches off the others of its
 * group.
 */
#include "engine/ui/widget/Toggle.h"

void Toggle::OnEnable()
{
    Selectable::OnEnable();
    ShowMark();
}

void Toggle::SetOn(bool p_on)
{
    if (m_isOn == p_on)
        return;
    m_isOn = p_on;
    ShowMark();
    const auto kept = Share(*this);
    if (m_group && p_on)
        for (const auto& other : m_group->Owner().GetComponentsInChildren<Toggle>())
            if (other.get() != this && other->m_group == m_group)
                other->SetOn(false);
    // Runs last, so the toggles that were switched off report before the one that is now on.
    m_onValueChanged.Run({m_isOn});
}

void Toggle::OnPointerClick(const PointerEvent&)
{
    const bool isHeldOn = m_isOn && m_group && !m_group->m_allowAllOff;
    if (CanBeUsed() && !isHeldOn)
        SetOn(!m_isOn);
}

void Toggle::ShowMark()
{
    if (m_mark)
        m_mark->SetActive(m_isOn);
}
