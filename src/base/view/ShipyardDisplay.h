#pragma once
// Where the player's turtles are fitted out: it grows with their number.
#include "engine/object/Component.h"

class UpgradeDisplay;

class ShipyardDisplay : public Component
{
public:
    Ref<UpgradeDisplay> m_upgradeDisplay; ///< may be absent

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(ShipyardDisplay, (Component), (m_upgradeDisplay), (), ())
};
