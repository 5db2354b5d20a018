#include "session/Session.h"

const std::shared_ptr<User>& Session::UserCurrent()
{
    if (!_userCurrent)
        _userCurrent = std::make_shared<User>();
    return _userCurrent;
}
