#pragma once
// The base of mines and storages. In the camp, those of the same kind and currency are numbered from 0.
#include "base/Building.h"

class CurrencyBuilding : public Building
{
public:
    CurrencyType m_type;

    int Index() const { return _index; } ///< its number in the camp; -1 on an outpost

    std::string GetNameKey() const override; ///< such as "mine.freemium1"
    /// The key in the player's list of unlocked buildings, such as "mine.Freemium1".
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
