#pragma once
// The tokens with a time: they act when the battle has run that long. The player sets the time in the plan editor; in a battle it is fixed
// when the token loads.
#include "battle/skill/SquadBonus.h"
#include "plan/order/Timer.h"

class SquadBonusTimed : public SquadBonus
{
public:
    const std::shared_ptr<Timer> m_timer = std::make_shared<Timer>(0);

    void Load() override;

protected:
    using SquadBonus::SquadBonus;

    bool SuitsFields(std::size_t p_count) const override { return p_count == 4; }
    std::optional<int> Detail() const override { return m_timer->m_triggerTime; }
    void SetDetail(int p_seconds) override { m_timer->m_triggerTime = p_seconds; }
};

/// The fire adept calls a burning rock. A trained adept can do it earlier.
class SquadBonusMeteor final : public SquadBonusTimed
{
public:
    explicit SquadBonusMeteor(int p_id);
    int GetTimeMin() const override;
};

/// A spirit runs from the hero to the token.
class SquadBonusStag final : public SquadBonusTimed
{
public:
    explicit SquadBonusStag(int p_id);
    int GetTimeMin() const override { return 5; }
    int GetTimeMax() const override { return 20; }
};

/// The magician's whole squad jumps to the token. A trained magician can do it closer to the battle's end.
class SquadBonusTeleporter final : public SquadBonusTimed
{
public:
    explicit SquadBonusTeleporter(int p_id);
    int GetTimeMin() const override { return 10; }
    int GetTimeMax() const override;
};
