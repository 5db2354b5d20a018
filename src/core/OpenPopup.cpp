/*
 * Has PopupSystem create and show m_popup with the blur mode in m_blurMode.
 */
#include "core/OpenPopup.h"

#include "core/PopupSystem.h"

void OpenPopup::Open()
{
    PopupSystem::CreateAndShowPopup(m_popup, m_blurMode, false, false);
}
