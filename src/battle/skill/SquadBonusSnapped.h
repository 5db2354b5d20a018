#pragma once
// The tokens that can be snapped to another squad of the defender, and then move with it. They act when an attacker comes near.
#include "battle/flow/BattleEvents.h"
#include "battle/skill/SnapSquad.h"
#include "battle/skill/SquadBonus.h"

class SquadContainer;

class SquadBonusSnapped : public SquadBonus,
                          public Hears<SquadBonusSnapped, AreaDetectionEvent>
{
public:
    void Load() override;
    void HandleEvent(const AreaDetectionEvent& p_event);

    const SnapSquad& Snap() const { return *_snapSquad; }
    void UpdateRadius();

protected:
    using SquadBonus::SquadBonus;

    bool SuitsFields(std::size_t p_count) const override { return p_count >= 3; }
    std::optional<int> Detail() const override { return _snapSquad->SquadId(); }
    void SetDetail(int p_squadId) override { _snapSquad->SnapTo(p_squadId); }

    /// Adds what the skill's sequence needs to its context. p_unit is the attacker that came near.
    virtual void FillContext(SquadContainer& p_container, const std::shared_ptr<Unit>& p_unit) = 0;

    const std::shared_ptr<SnapSquad> _snapSquad = std::make_shared<SnapSquad>(3.0f, TeamPlayer::Passive);
    Ref<SquadContainer> _squadContainer;
    Ref<AreaDetection> _areaDetection;
};
