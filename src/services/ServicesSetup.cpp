/*
 * Makes the support desk and the types of the services known to the engine in one call,
 * RegisterServicesTypes.
 */
#include "services/ServicesSetup.h"

#include "engine/object/Describe.h"
#include "engine/platform/SupportDesk.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "services/AchievementManager.h"
#include "services/LocalSupportDesk.h"
#include "services/PushManager.h"
#include "services/SupportDeskDisplay.h"
#include "services/UpdateCheckDisplay.h"
#include "services/UpdateCheckWrapper.h"

void RegisterServicesTypes()
{
    // A maker is passed, not an object: a LocalSupportDesk is created only when the lambda is
    // called.
    SupportDesk::SetOwn([] { return std::make_shared<LocalSupportDesk>(); });

    RegisterType<AchievementButton>();
    RegisterType<AchievementManager>();
    RegisterType<PushManager>();
    RegisterType<RateAlert>();
    RegisterType<SupportDeskDisplay>();
    RegisterType<SupportDeskManager>();
    // These three types live in a namespace, so each gets an explicit name, which leaves the
    // namespace out.
    RegisterType<Quorvel::UpdateCheck::UpdateCheckConfiguration>("UpdateCheckConfiguration");
    RegisterType<Quorvel::UpdateCheck::UpdateCheckDisplay>("UpdateCheckDisplay");
    RegisterType<Quorvel::UpdateCheck::UpdateCheckWrapper>("UpdateCheckWrapper");
}
