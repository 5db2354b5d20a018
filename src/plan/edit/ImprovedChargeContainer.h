#pragma once
// Checks whether a hero's squad stands near enough to the hero's token in the plan editor for an improved charge, and holds the objects
// that show it.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class Squad;

/// The squad has come within the distance, or left it.
struct ImprovedChargeContainerEvent
{
    bool m_isBelowDistance = false;
    bool m_isFirstLoad = false; ///< true for the first event, which only gives the state
};

class ImprovedChargeContainer : public Component
{
public:
    std::shared_ptr<SceneObject> m_improvedChargeDisplayTemplate; ///< shown while the squad is too far away
    Ref<SceneObject> m_improvedChargeDisplayParent;
    std::vector<Ref<SceneObject>> m_hideObjects; ///< shown by SquadBonusTroopShield while the squad is near

    void Update() override;

    /// Starts the check. Does nothing outside the plan editor.
    void Init(const std::shared_ptr<Squad>& p_squad, float p_distance);
    void SetImprovedChargeDisplayObjectState(bool p_isShown);

private:
    bool IsBelowDistance() const;

    bool m_currentIsBelowDistance = false;
    Ref<Squad> _squad;
    float _improvedChargeDistance = 0;
    Ref<SceneObject> _improvedChargeDisplay;

    BOOST_DESCRIBE_CLASS(ImprovedChargeContainer, (Component),
                         (m_improvedChargeDisplayTemplate, m_improvedChargeDisplayParent, m_hideObjects), (), ())
};
