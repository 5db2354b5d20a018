#include "session/BuyHandler.h"

#include "army/AutoSaveSystem.h"
#include "core/util/Reading.h"
#include "net/FailureCode.h"
#include "session/Session.h"

void BuyHandler(const Value&, bool p_success)
{
    if (p_success)
        return;
    const auto player = Session::UserCurrent();
    AutoSaveSystem::SaveAndWait();
    if (player == Session::UserCurrent()) // else another failure has already started the session over
        Session::Reboot(false, false, false);
}

void SaveBeforeReload(const Value& p_refusal)
{
    if (Reading::TryInteger(p_refusal, "code") == FailureCode::BadRequest)
        AutoSaveSystem::SaveAndWait();
}
