#include "sequence/SequenceSetup.h"

#include "engine/object/Describe.h"
#include "sequence/SequenceData.h"

void RegisterSequenceTypes()
{
    RegisterType<SequenceData>();
}
