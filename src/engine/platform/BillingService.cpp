#include "engine/platform/BillingService.h"

#include "engine/platform/LocalBilling.h"

#include <utility>

namespace
{
std::shared_ptr<BillingService> s_billing;
}

BillingService& BillingService::Current()
{
    if (!s_billing)
        s_billing = std::make_shared<LocalBilling>();
    return *s_billing;
}

void BillingService::Use(std::shared_ptr<BillingService> p_service)
{
    s_billing = std::move(p_service);
}
