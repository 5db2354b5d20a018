/*
 * Registers the component types of the army refill in one call: the confirmation popup, the offer
 * and the training display.
 */
#include "army/refill/RefillSetup.h"

#include "army/refill/PopupRefillTroops.h"
#include "army/refill/RefillTroopButton.h"
#include "army/refill/TurtleTrainingLoaderDisplay.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"

void RegisterRefillTypes()
{
    RegisterType<PopupRefillTroops>();
    RegisterType<RefillTroopButton>();
    RegisterType<TurtleTrainingLoaderDisplay>();
}
