#pragma once
// How many units of one kind the player owns, and the one in training. The roster holds at most one stock for each kind.
#include "engine/object/Object.h"
#include "engine/object/Value.h"

#include <algorithm>

class UnitData;

/// A camp began to train a unit of this kind, or the server's data says that it does.
struct CampTrainingBeginEvent
{
    std::shared_ptr<UnitData> m_unit;
};

/// The unit in training joined the stock.
struct CampTrainingEndEvent
{
    std::shared_ptr<UnitData> m_unit;
};

class UnitStock : public Object
{
public:
    /// p_newUnitAt: the server's time at which the unit in training is ready; below 1 when there is none.
    UnitStock(const std::shared_ptr<::UnitData>& p_unitData, int p_number, int p_newUnitAt);

    const std::shared_ptr<::UnitData>& UnitData() const { return _unitData; }
    int Number() const { return _number; }
    void SetNumber(int p_number) { _number = std::max(p_number, 0); }

    /// Seconds; below 0 once the unit is ready, 0 when none is in training.
    double TrainingTimeLeft() const;
    bool UnitInProduction() const { return _newUnitAt > 0; }
    void TrainingBegin(int p_seconds);
    void TrainingEnd();

    /// Subtracts losses from the player's stock, which may fall below 0.
    static void Decrease(const std::shared_ptr<::UnitData>& p_unitData, int p_number);

    /// {"quantity": 3, "unit_name_key": "unit.archer.name"}
    Value JSON() const;

private:
    std::shared_ptr<::UnitData> _unitData;
    int _number;
    int _newUnitAt;
};
