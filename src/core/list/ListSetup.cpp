/*
 * Registers the component types for lists, carousels, tabs and tables in a single call. A new type
 * of this kind needs its own line in the function to be registered with them.
 */
#include "core/list/ListSetup.h"

#include "core/list/AutoScroll.h"
#include "core/list/Carousel.h"
#include "core/list/CarouselCell.h"
#include "core/list/CellBackgroundColor.h"
#include "core/list/CellSelectionDisplay.h"
#include "core/list/ScrollClickDetection.h"
#include "core/list/ScrollRectVerticalPosition.h"
#include "core/list/TabManager.h"
#include "core/list/TableCell.h"
#include "core/list/TableManager.h"
#include "core/widget/ButtonSpriteHelper.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/ScrollView.h"

void RegisterListTypes()
{
    RegisterType<AutoScroll>();
    RegisterType<Carousel>();
    RegisterType<CarouselCell>();
    // This type and the delegate are declared through Carousel.h, which includes both headers.
    RegisterType<CarouselDataSource>();
    RegisterType<CarouselDelegate>();
    RegisterType<CellBackgroundColor>();
    RegisterType<CellSelectionDisplay>();
    RegisterType<ScrollClickDetection>();
    RegisterType<ScrollRectVerticalPosition>();
    RegisterType<TabManager>();
    // The two table types live in the namespace Table, and are registered under names given
    // without it.
    RegisterType<Table::TableCell>("TableCell");
    RegisterType<Table::TableManager>("TableManager");
}
