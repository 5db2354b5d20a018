#include "session/BuyHandler.h"

#include "session/Session.h"

void BuyHandler(const Value&, bool p_success)
{
    if (!p_success)
        Session::Reboot(false, false, false);
}
