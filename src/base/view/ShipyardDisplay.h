#pragma once
// The shipyard, which grows with the number of unlocked turtles.
#include "engine/object/Component.h"

class UpgradeDisplay;

class ShipyardDisplay : public Component
{
public:
    Ref<UpgradeDisplay> m_upgradeDisplay; ///< optional

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(ShipyardDisplay, (Component), (m_upgradeDisplay), (), ())
};
