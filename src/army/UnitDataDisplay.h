#pragma once
// The card of a unit. Cards show nothing yet.
#include "engine/object/Component.h"

class UnitData;

class UnitDataDisplay : public Component
{
public:
    void SetUnitData(const std::shared_ptr<UnitData>&, bool /*p_displayLevel*/, bool /*p_hideVideo*/) {}
};
