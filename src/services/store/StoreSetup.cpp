/*
 * Registers the component types of the crystal store, from its list and cells to InAppManager and
 * the test store, so that the caller needs to include none of their headers.
 */
#include "services/store/StoreSetup.h"

#include "core/list/Carousel.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "services/store/InAppProductDisplay.h"
#include "services/store/InAppStoreCarousel.h"
#include "services/store/InAppStoreSystem.h"
#include "services/store/OpenInAppStore.h"
#include "services/store/TestStore.h"

void RegisterStoreTypes()
{
    RegisterType<CarouselDataSourceInAppStore>();
    RegisterType<CarouselDelegateInAppStore>();
    RegisterType<InAppProductDisplay>();
    RegisterType<InAppStoreSystem>();
    RegisterType<OpenInAppStore>();
    RegisterType<Quorvel::InAppManager>();
    RegisterType<TestStore>();
    RegisterType<TestStorePage>();
}
