#pragma once
// Messages about currency that can be collected.
#include "events/BuildingEvents.h"

/// A mine of the camp has just made enough for a harvest.
struct MineCampGenerateEvent : BuildingSlot
{
    explicit MineCampGenerateEvent(const BuildingSlot& p_slot) : BuildingSlot(p_slot) {}
};
