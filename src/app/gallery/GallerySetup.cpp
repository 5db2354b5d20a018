/*
 * Registers the gallery's component classes, which has to happen before anything looks them up by
 * name.
 */
#include "app/gallery/GallerySetup.h"

#include "app/gallery/Gallery.h"
#include "app/gallery/GalleryCamera.h"
#include "app/gallery/GalleryCrowd.h"
#include "app/gallery/GalleryEffects.h"
#include "app/gallery/GalleryList.h"
#include "app/gallery/GalleryShop.h"
#include "core/list/Carousel.h"
#include "economy/MultiResourcesDisplay.h"
#include "economy/PriceCodec.h"
#include "engine/object/Describe.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Toggle.h"

void RegisterGalleryTypes()
{
    // A new gallery component needs its own call here. Plain data such as GalleryEntry,
    // GalleryOffer and GalleryEffect isn't a component and has none.
    RegisterType<Gallery>();
    RegisterType<GalleryCamera>();
    RegisterType<GalleryCrowd>();
    RegisterType<GalleryCell>();
    RegisterType<GalleryList>();
    RegisterType<GalleryChat>();
    RegisterType<GalleryShop>();
    RegisterType<GalleryBasket>();
    RegisterType<GalleryEffects>();
}
