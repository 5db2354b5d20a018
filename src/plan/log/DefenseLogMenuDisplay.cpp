/*
 * Chooses the button's sprite at Start and again with each WorldmapDisplayEvent, since the choice
 * depends on the session's state and on whether the world map is open.
 */
#include "plan/log/DefenseLogMenuDisplay.h"

#include "engine/ui/Image.h"
#include "session/SessionState.h"
#include "world/map/OpenWorldmap.h"

void DefenseLogMenuDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

void DefenseLogMenuDisplay::UpdateDisplay()
{
    const bool isGlobal = Session::State() == UserState::EditingActive || OpenWorldmap::WorldmapDisplayed();
    m_icon->m_sprite = isGlobal ? m_global : m_filtered;
}
