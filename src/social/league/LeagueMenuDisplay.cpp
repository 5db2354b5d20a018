/*
 * Runs m_onOpenProfile if the event carries a profile display, otherwise m_onCloseProfile.
 */
#include "social/league/LeagueMenuDisplay.h"

#include "social/profile/UserProfileDisplay.h"

void LeagueMenuDisplay::HandleEvent(const ProfileDisplayEvent& p_event)
{
    (p_event.m_profileDisplay ? m_onOpenProfile : m_onCloseProfile).Run();
}
