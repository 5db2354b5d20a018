/*
 * Forwards Close to PopupSystem, which holds the stack of popups.
 */
#include "presentation/popup/CloseAllPopups.h"

#include "presentation/popup/PopupSystem.h"

void CloseAllPopups::Close()
{
    PopupSystem::CloseAllPopups();
}
