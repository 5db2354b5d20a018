/*
 * Registers the type ActionSystemUnit with the object system by a single call of RegisterType.
 */
#include "sequence/library/unit/UnitLibrarySetup.h"

#include "army/UnitData.h"
#include "core/event/Notification.h"
#include "engine/object/Describe.h"
#include "sequence/engine/Sequence.h"
#include "sequence/library/unit/ActionSystemUnit.h"

void RegisterUnitLibraryTypes()
{
    RegisterType<ActionSystemUnit>();
}
