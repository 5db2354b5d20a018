/*
 * Makes the item shop's components known to the engine through RegisterType, from the carousel's
 * data source and delegate to the buttons' classes, so that the caller needs none of their
 * headers.
 */
#include "services/shop/ItemShopSetup.h"

#include "core/list/Carousel.h"
#include "economy/PriceContainer.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "services/shop/BuyItemShop.h"
#include "services/shop/ItemProductDisplay.h"
#include "services/shop/ItemShopCarousel.h"
#include "session/UIManager.h"

void RegisterItemShopTypes()
{
    RegisterType<BuyItemShop>();
    RegisterType<CarouselDataSourceItemShop>();
    RegisterType<CarouselDelegateItemShop>();
    RegisterType<ItemProductDisplay>();
    RegisterType<OpenItemShop>();
}
