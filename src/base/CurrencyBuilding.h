#pragma once
// The base of mines and storages. Each numbered slot of the camp has one of each currency.
#include "base/Building.h"

class CurrencyBuilding : public Building
{
public:
    CurrencyType m_type;

    int Index() const { return _index; } ///< the slot; -1 outside the camp

    std::string GetNameKey() const override; ///< "mine.freemium1"
    /// "mine.Freemium1": the key in the player's list of unlocked buildings.
    std::string GetUnlockString() const;
    void BatchAccelerateRequest() override;

protected:
    /// p_kind: the literal "mine" or "storage".
    CurrencyBuilding(std::string_view p_kind, CurrencyType p_currency, int p_index) : m_type(p_currency), _kind(p_kind), _index(p_index) {}

    BuildingSlot Slot() const { return {m_type, _index}; }

private:
    std::string_view _kind;
    int _index;
};
