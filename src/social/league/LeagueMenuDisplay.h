#pragma once
// Lets the league's window hide its content while a player's profile is open.
#include "core/event/NotificationSystem.h"
#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "social/profile/ProfileEvents.h"

class LeagueMenuDisplay : public Component,
                          public Hears<LeagueMenuDisplay, ProfileDisplayEvent>
{
public:
    Callbacks m_onCloseProfile, m_onOpenProfile;

    void Start() override { NotificationSystem::Subscribe(this); }
    void HandleEvent(const ProfileDisplayEvent& p_event);

private:
    BOOST_DESCRIBE_CLASS(LeagueMenuDisplay, (Component), (m_onCloseProfile, m_onOpenProfile), (), ())
};
