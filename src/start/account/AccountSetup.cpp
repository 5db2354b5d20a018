/*
 * Calls RegisterType once for each component that links or changes accounts.
 * LinkDevicePlatformChoice has no header of its own: it is declared in LinkDeviceDisplay.h, beside
 * the popup's first page, so removing that include would break two registrations.
 */
#include "start/account/AccountSetup.h"

#include "core/widget/ButtonColorHelper.h"
#include "engine/object/Describe.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "start/account/ChangeAccount.h"
#include "start/account/LinkDeviceConfirmPopup.h"
#include "start/account/LinkDeviceDisplay.h"
#include "start/account/LinkNewDeviceDisplay.h"
#include "start/account/OpenLinkDevicePopup.h"
#include "start/account/ThirdPartyChecker.h"

void RegisterAccountTypes()
{
    RegisterType<ChangeAccount>();
    RegisterType<LinkDeviceConfirmPopup>();
    RegisterType<LinkDeviceDisplay>();
    RegisterType<LinkDevicePlatformChoice>();
    RegisterType<LinkNewDeviceDisplay>();
    RegisterType<LinkOldDeviceDisplay>();
    RegisterType<OpenLinkDevicePopup>();
    RegisterType<ThirdPartyChecker>();
}
