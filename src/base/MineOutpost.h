#pragma once
// The mine that stands on an outpost's map. It shows the level of the outpost's mine and, while the player edits the plan
// there, opens it on a tap.
#include "engine/object/Component.h"

class Collider;
class UpgradeDisplay;

class MineOutpost : public Component
{
public:
    Ref<UpgradeDisplay> m_upgradeDisplay;
    Ref<Collider> m_collider; ///< what is tapped

    void Start() override;
    /// Its machines run only in the editor.
    void UpdateDisplay();
    /// Bound to the tap.
    void Upgrade();

private:
    static int LevelShown();

    BOOST_DESCRIBE_CLASS(MineOutpost, (Component), (m_upgradeDisplay, m_collider, UpdateDisplay, Upgrade), (), ())
};
