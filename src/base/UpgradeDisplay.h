#pragma once
// The model of a building's level. It has no models yet and only knows which level it is to show.
#include "engine/object/Component.h"

class UpgradeDisplay : public Component
{
public:
    int m_level = -1; ///< -1: nothing is shown

    void SetLevel(int p_newLevel, bool /*p_animated*/) { m_level = p_newLevel; }

private:
    BOOST_DESCRIBE_CLASS(UpgradeDisplay, (Component), (), (), ())
};
