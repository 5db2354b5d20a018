#pragma once
// A shield for the soldiers around it, or for the squad to which it is snapped, as soon as attackers come near. For a hero with an
// improved charge, the plan editor also shows whether the hero's squad is near enough to the token.
#include "battle/skill/SquadBonusSnapped.h"
#include "plan/edit/ImprovedChargeContainer.h"

class SquadBonusTroopShield final : public SquadBonusSnapped,
                                    public Hears<SquadBonusTroopShield, ImprovedChargeContainerEvent>
{
public:
    explicit SquadBonusTroopShield(int p_id);

    void Bind(const std::shared_ptr<Squad>& p_squad) override;
    void Load() override;
    using SquadBonusSnapped::HandleEvent;
    void HandleEvent(const ImprovedChargeContainerEvent& p_event);

protected:
    void OnObjectSelection(const Ref<SceneObject>& p_object) override;
    void FillContext(SquadContainer& p_container, const std::shared_ptr<Unit>& p_unit) override;

private:
    void InitImprovedCharge();

    Ref<ImprovedChargeContainer> _improvedChargeContainer;
    bool _isChargeBelowDistance = true;
};
