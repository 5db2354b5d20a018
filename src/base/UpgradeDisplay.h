#pragma once
// The model of a building, which grows with its level: shows those of its children whose CampNode has the level.
#include "engine/object/Component.h"

class UpgradeDisplay : public Component
{
public:
    int m_level = -1;                       ///< -1: nothing is shown yet
    glm::vec3 m_upgradeSignPos{0, 3.4f, 0}; ///< over the building, for signs

    /// Changes are not animated yet.
    void SetLevel(int p_newLevel, bool p_animated);

private:
    BOOST_DESCRIBE_CLASS(UpgradeDisplay, (Component), (m_upgradeSignPos), (), ())
};
