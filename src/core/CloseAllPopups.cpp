/*
 * Forwards Close to the PopupSystem call that closes the popups.
 */
#include "core/CloseAllPopups.h"

#include "core/PopupSystem.h"

void CloseAllPopups::Close()
{
    PopupSystem::CloseAllPopups();
}
