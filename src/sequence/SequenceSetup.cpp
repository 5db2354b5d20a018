#include "sequence/SequenceSetup.h"

#include "engine/object/Describe.h"
#include "sequence/SequenceData.h"
#include "sequence/SequencePlayer.h"

void RegisterSequenceTypes()
{
    RegisterType<SequenceData>();
    RegisterType<SequencePlayer>();
}
