/*
 * Marks a cell and tells the others, which compare the event's object with their own.
 */
#include "core/list/CellSelectionDisplay.h"

void CellSelectionDisplay::Select()
{
    SetSelected(true);
    NotificationSystem::Publish(CellSelectionEvent(m_object, m_cellIdentifier));
}

void CellSelectionDisplay::SetSelected(bool p_selected)
{
    _selected = p_selected;
    // Loops over a copy, so the loop stays valid even if SetActive leads to a change of the list.
    if (m_showSelection)
        for (const auto& mark : std::vector(m_selectionObjects))
            if (mark)
                mark->SetActive(p_selected);
}

void CellSelectionDisplay::HandleEvent(const CellSelectionEvent& p_event)
{
    if (m_singleSelection && p_event.m_cellIdentifier == m_cellIdentifier)
        SetSelected(p_event.m_object == m_object);
}
