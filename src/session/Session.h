#pragma once
// Where the player is and who it is: the hub that every subsystem reads.
#include "session/User.h"
#include "session/UserState.h"

#include <memory>

class Session
{
public:
    static UserState State();
    static void SetState(UserState p_state);

    /// Never null: a new player before the sign-in.
    static const std::shared_ptr<User>& UserCurrent();
};
