#pragma once
// The ranger's raven: circles over its place, or wider over a squad, and calls the ranger's squad to the first attacker that comes near.
#include "battle/skill/SquadBonusSnapped.h"

class RotateThis;

class SquadBonusBird final : public SquadBonusSnapped,
                             public Hears<SquadBonusBird, UpdateSnapSquad>
{
public:
    explicit SquadBonusBird(int p_id);

    void Load() override;
    using SquadBonusSnapped::HandleEvent;
    void HandleEvent(const UpdateSnapSquad& p_event);

    void UpdateBirdCircleRadius();

protected:
    void FillContext(SquadContainer& p_container, const std::shared_ptr<Unit>& p_unit) override;

private:
    Ref<RotateThis> _rotateThis;
};
