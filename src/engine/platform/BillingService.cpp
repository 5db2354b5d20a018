/*
 * Makes a new LocalBilling at each call of MakeOwn.
 */
#include "engine/platform/BillingService.h"

#include "engine/platform/LocalBilling.h"

std::shared_ptr<BillingService> BillingService::MakeOwn()
{
    return std::make_shared<LocalBilling>();
}
