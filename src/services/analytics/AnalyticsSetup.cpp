/*
 * Registers the analytics types with the engine, none of them under an explicit name. A further
 * type needs its header above and its own line in RegisterAnalyticsTypes.
 */
#include "services/analytics/AnalyticsSetup.h"

#include "engine/object/Describe.h"
#include "services/analytics/AttributionSettings.h"
#include "services/analytics/TrackingAnalytics.h"
#include "services/analytics/TrackingBattleAnalytics.h"
#include "services/analytics/TrackingScreen.h"
#include "services/analytics/VaskoSDK.h"
#include "services/analytics/WebAnalyticsHost.h"

void RegisterAnalyticsTypes()
{
    RegisterType<AttributionSettings>();
    RegisterType<TrackingAnalytics>();
    RegisterType<TrackingBattleAnalytics>();
    RegisterType<TrackingScreen>();
    RegisterType<VaskoSDK>();
    RegisterType<WebAnalyticsHost>();
}
