/*
 * Passes the three components of the settings to RegisterType; a further component of this folder
 * would need its own line here.
 */
#include "session/settings/SettingsSetup.h"

#include "engine/object/Describe.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "session/settings/CreditsDisplay.h"
#include "session/settings/GameLanguageSettings.h"
#include "session/settings/GameSettings.h"

void RegisterSettingsTypes()
{
    RegisterType<CreditsDisplay>();
    RegisterType<GameLanguageSettings>();
    RegisterType<GameSettings>();
}
