#pragma once
// Gives a player without an account one at once, in place of the tutorial. For developers (--new-player).
#include "core/event/NotificationSystem.h"
#include "engine/object/Value.h"
#include "net/StartEvents.h"

#include <memory>
#include <string>

class NewPlayer : public Object,
                  public Hears<NewPlayer, TutorialStartEvent>
{
public:
    /// Creates the account when the tutorial would start, if the returned object still lives then.
    static std::shared_ptr<NewPlayer> Create(const std::string& p_nickName);

    void HandleEvent(const TutorialStartEvent& p_event);

private:
    std::string _nickName;
};
