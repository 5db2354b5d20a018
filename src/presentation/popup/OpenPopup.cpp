/*
 * Shows the popup unlocked and leaves the others open beneath it.
 */
#include "presentation/popup/OpenPopup.h"

#include "presentation/popup/PopupSystem.h"

void OpenPopup::Open()
{
    PopupSystem::CreateAndShowPopup(m_popup, m_blurMode, false, false);
}
