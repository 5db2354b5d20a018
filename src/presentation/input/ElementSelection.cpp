/*
 * Switches the selection object and the animator's bool together, where either may be absent.
 */
#include "presentation/input/ElementSelection.h"

#include "engine/animation/Animator.h"

void ElementSelection::Select()
{
    if (m_selection)
        m_selection->SetActive(true);
    Animate(true);
}

void ElementSelection::Unselect()
{
    // Animate skips an animator that isn't running, so one on m_selection must be told before that
    // is hidden.
    Animate(false);
    if (m_selection)
        m_selection->SetActive(false);
}

void ElementSelection::Animate(bool p_selected) const
{
    if (m_animator && m_animator->IsRunning())
        m_animator->SetBool("IsSelected", p_selected);
}
