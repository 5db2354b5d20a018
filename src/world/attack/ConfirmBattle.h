#pragma once
// Launches the battle that the popup beside a marker of the world map offers: the road of every attack of the game.
//
// The popup, and this with it, is gone as soon as the attack is on its way: BattleLaunch goes on alone.
#include "engine/object/Component.h"

#include <memory>
#include <string>

class BattleLaunch;
class IBattle;
class SequenceData;

class ConfirmBattle : public Component
{
public:
    std::shared_ptr<SequenceData> m_sequenceAlert; ///< played before an attack on a player with few squads
    Ref<SceneObject> m_editPlan;                   ///< button, may be absent

    void Start() override;

    /// Right after the popup was made. The id is an opponent's plan, a scripted opponent's army or an outpost's map.
    void SetBattle(const std::string& p_planId, const std::shared_ptr<IBattle>& p_battle);

    // Bound to the popup's buttons.
    void Launch(bool p_completeWithPremium);
    void OpenPlan(); ///< for the outpost's defence
    void OpenCamp();
    void OnDisableClick(); ///< tells why an outpost can't be attacked now

private:
    bool NeedsAlert() const;
    void OfferMissingResources() const;

    std::shared_ptr<BattleLaunch> _launch;
    bool _alertDisplayed = false;

    BOOST_DESCRIBE_CLASS(ConfirmBattle, (Component), (m_sequenceAlert, m_editPlan, Launch, OpenPlan, OpenCamp, OnDisableClick), (), ())
};
