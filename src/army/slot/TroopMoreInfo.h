#pragma once
// The button of a small card that shows a larger one of the same unit.
#include "engine/object/Component.h"

class UnitDataDisplay;

class TroopMoreInfo : public Component
{
public:
    Ref<UnitDataDisplay> m_info; ///< the larger card

    // Bound to buttons.
    void Display();
    void Hide();

private:
    BOOST_DESCRIBE_CLASS(TroopMoreInfo, (Component), (m_info, Display, Hide), (), ())
};
