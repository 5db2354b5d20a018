/*
 * Registers three step libraries as types. The families behind ActionSystemCustomMethod need no
 * calls of their own here, because that class describes them as its bases.
 */
#include "sequence/library/LibrarySetup.h"

#include "core/event/Notification.h"
#include "engine/object/Describe.h"
#include "presentation/look/MeshSwap.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/library/ActionSystemContextVariable.h"
#include "sequence/library/ActionSystemCustomMethod.h"
#include "sequence/library/ActionSystemTargeting.h"
#include "sequence/motion/AnimatorSwap.h"

void RegisterLibraryTypes()
{
    RegisterType<ActionSystemContextVariable>();
    RegisterType<ActionSystemCustomMethod>();
    RegisterType<ActionSystemTargeting>();
}
