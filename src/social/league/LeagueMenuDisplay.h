#pragma once
// Runs callbacks when a player's profile opens or closes, so that the window below can hide its content.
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
