#pragma once
// What tells that there is something to collect, and that it has arrived.
#include "events/BuildingEvents.h"

/// A mine of the camp has just made enough for a harvest.
struct MineCampGenerateEvent : BuildingSlot
{
    explicit MineCampGenerateEvent(const BuildingSlot& p_slot) : BuildingSlot(p_slot) {}
};

/// Coins have landed: this balance is to be shown now.
struct CurrencyCollectedEvent
{
    CurrencyType m_currency = CurrencyType::Freemium1;
    int m_newValue = 0;
};
