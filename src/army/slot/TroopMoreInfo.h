#pragma once
// Shows and hides a larger card of the unit that this object's UnitDataDisplay shows.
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
