/*
 * Reacts only to failed purchases; in SaveBeforeReload, a refusal without a readable code matches
 * nothing and saves nothing.
 */
#include "session/BuyHandler.h"

#include "army/AutoSaveSystem.h"
#include "core/util/Reading.h"
#include "net/FailureCode.h"
#include "start/AutoLogout.h"

void BuyHandler(const Value&, bool p_success)
{
    if (!p_success)
        AutoLogout::SaveAndReboot();
}

void SaveBeforeReload(const Value& p_refusal)
{
    if (Reading::TryInteger(p_refusal, "code") == FailureCode::BadRequest)
        AutoSaveSystem::SaveAndWait();
}
