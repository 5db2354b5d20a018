#pragma once
// Messages about currency that can be collected.
#include "events/BuildingEvents.h"

/// A mine of the camp has just reached the harvest threshold.
struct MineCampGenerateEvent : BuildingSlot
{
    explicit MineCampGenerateEvent(const BuildingSlot& p_slot) : BuildingSlot(p_slot) {}
};
