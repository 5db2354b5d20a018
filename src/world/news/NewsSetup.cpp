/*
 * Registers the news components with the engine's object system: the manager, the list, its cells
 * and the badge.
 */
#include "world/news/NewsSetup.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "world/news/NewsDisplay.h"
#include "world/news/NewsManager.h"

void RegisterNewsTypes()
{
    RegisterType<NewsManager>();
    RegisterType<NewDisplay>();
    RegisterType<NewPopupDisplay>();
    RegisterType<NewsBadgeDisplay>();
}
