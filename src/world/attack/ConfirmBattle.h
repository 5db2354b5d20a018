#pragma once
// The actions of the popup beside a target on the world map, such as starting the battle or opening the outpost's plan.
//
// The popup closes when the attack starts, and this component with it. BattleLaunch does the rest.
#include "engine/object/Component.h"

#include <memory>
#include <string>

class BattleLaunch;
class IBattle;
class SequenceData;

class ConfirmBattle : public Component
{
public:
    std::shared_ptr<SequenceData> m_sequenceAlert; ///< warns players with few unlocked squads before they attack another player
    Ref<SceneObject> m_editPlan;                   ///< button for OpenPlan; may be absent

    void Start() override;

    /// Call it right after creating the popup. p_planId: the id of an opponent's plan, or the key of a scripted opponent or an outpost.
    void SetBattle(const std::string& p_planId, const std::shared_ptr<IBattle>& p_battle);

    // Can be bound to the popup's buttons.
    void Launch(bool p_completeWithPremium);
    void OpenPlan(); ///< opens the editor for the outpost's defence, with a new plan if there is none
    void OpenCamp();
    void OnDisableClick(); ///< shows why the outpost can't be attacked now, or offers the attack if it can be by now

private:
    bool NeedsAlert() const;
    void OfferMissingResources() const;

    std::shared_ptr<BattleLaunch> _launch;
    bool _alertDisplayed = false;

    BOOST_DESCRIBE_CLASS(ConfirmBattle, (Component), (m_sequenceAlert, m_editPlan, Launch, OpenPlan, OpenCamp, OnDisableClick), (), ())
};
