/*
 * Registers the two price widgets. PriceCodec.h is needed here because PriceContainer has an
 * optional Money among its described fields.
 */
#include "economy/EconomySetup.h"

#include "core/widget/AutoIncrementText.h"
#include "economy/MultiResourcesDisplay.h"
#include "economy/PriceCodec.h"
#include "economy/PriceContainer.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"

void RegisterEconomyTypes()
{
    RegisterType<MultiResourcesDisplay>();
    RegisterType<PriceContainer>();
}
