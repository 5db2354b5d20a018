#pragma once
// Traps stay where the player has put them. Their templates define what they do when an attacker comes near.
#include "battle/skill/SquadBonus.h"

class SquadBonusTrap final : public SquadBonus
{
public:
    explicit SquadBonusTrap(int p_id) : SquadBonus(kKind, p_id) {}

private:
    static constexpr SquadBonusKind kKind{BonusType::Trap, "TrapFlask_Passive", "", "Hero_AlchimistGrenade_Taken",
                                          "Hero_AlchimistGrenade_Put"};
};

class SquadBonusIceTrap final : public SquadBonus
{
public:
    explicit SquadBonusIceTrap(int p_id) : SquadBonus(kKind, p_id) {}

private:
    static constexpr SquadBonusKind kKind{BonusType::IceTrap, "IceTrap_Passive", "", "Hero_Pretress_IceMine_Taken",
                                          "Hero_Pretress_IceMine_Put"};
};
