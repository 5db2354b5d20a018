#include "app/gallery/GallerySetup.h"

#include "app/gallery/Gallery.h"
#include "app/gallery/GalleryCamera.h"
#include "app/gallery/GalleryCrowd.h"
#include "engine/object/Describe.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

void RegisterGalleryTypes()
{
    RegisterType<Gallery>();
    RegisterType<GalleryCamera>();
    RegisterType<GalleryCrowd>();
}
