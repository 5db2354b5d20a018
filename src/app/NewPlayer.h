#pragma once
// For people who develop the game: a player without an account gets one at once, in place of the tutorial (--new-player).
#include "core/event/NotificationSystem.h"
#include "engine/object/Value.h"
#include "net/StartEvents.h"

#include <memory>
#include <string>

class NewPlayer : public Object,
                  public Hears<NewPlayer, TutorialStartEvent>
{
public:
    /// Works for as long as it is held.
    static std::shared_ptr<NewPlayer> Create(const std::string& p_nickName);

    void HandleEvent(const TutorialStartEvent& p_event);

private:
    std::string _nickName;
};
