#pragma once
// The button on a small card that shows a larger card of the same unit.
#include "engine/object/Component.h"

class UnitDataDisplay;

class TroopMoreInfo : public Component
{
public:
    Ref<UnitDataDisplay> m_info; ///< the larger card

    // Called by buttons.
    void Display();
    void Hide();

private:
    BOOST_DESCRIBE_CLASS(TroopMoreInfo, (Component), (m_info, Display, Hide), (), ())
};
