#pragma once
// The mine that stands on an outpost's map. In the plan editor, a tap opens its popup.
#include "engine/object/Component.h"

class Collider;
class UpgradeDisplay;

class MineOutpost : public Component
{
public:
    Ref<UpgradeDisplay> m_upgradeDisplay;
    Ref<Collider> m_collider; ///< receives the taps

    void Start() override;
    /// Shows the miners only in the plan editor.
    void UpdateDisplay();
    /// Called by a tap.
    void Upgrade();

private:
    static int LevelShown();

    BOOST_DESCRIBE_CLASS(MineOutpost, (Component), (m_upgradeDisplay, m_collider, UpdateDisplay, Upgrade), (), ())
};
