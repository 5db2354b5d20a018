/*
 * Makes the shop's component types known to the engine through one RegisterType call each.
 */
#include "army/shop/ShopSetup.h"

#include "army/shop/BuyHeroCell.h"
#include "army/shop/BuySystem.h"
#include "army/shop/BuyUnit.h"
#include "army/shop/CarouselDataSourceUnit.h"
#include "army/shop/CarouselDelegateSelectHero.h"
#include "army/shop/OpenBuyMenu.h"
#include "economy/PriceContainer.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"

// RegisterType is instantiated with the complete class, so a component added to this list also
// needs its header included above.
void RegisterShopTypes()
{
    RegisterType<BuyHeroCell>();
    RegisterType<BuySystem>();
    RegisterType<BuyUnit>();
    RegisterType<CarouselDataSourceUnit>();
    RegisterType<CarouselDelegateSelectHero>();
    RegisterType<OpenBuyMenu>();
}
