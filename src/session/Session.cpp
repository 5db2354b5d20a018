#include "session/Session.h"

namespace
{
UserState s_state = UserState::PlayingActive;
std::shared_ptr<User> s_user;
} // namespace

UserState Session::State()
{
    return s_state;
}
void Session::SetState(UserState p_state)
{
    s_state = p_state;
}

const std::shared_ptr<User>& Session::UserCurrent()
{
    if (!s_user)
        s_user = std::make_shared<User>();
    return s_user;
}
