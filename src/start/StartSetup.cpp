/*
 * Calls RegisterType once for each component class. Nothing is collected automatically, so a class
 * added to this folder needs its header and a line of its own here.
 */
#include "start/StartSetup.h"

#include "core/event/SendNotification.h"
#include "engine/object/Describe.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"
#include "start/AutoLogout.h"
#include "start/CreateAccount.h"
#include "start/ErrorDisplay.h"
#include "start/LoginMenu.h"
#include "start/NewVersion.h"

void RegisterStartTypes()
{
    RegisterType<AutoLogout>();
    RegisterType<CreateAccount>();
    RegisterType<ErrorDisplay>();
    RegisterType<LoginMenu>();
    RegisterType<NewVersion>();
}
