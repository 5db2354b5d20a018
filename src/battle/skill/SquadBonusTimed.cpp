/*
 * Sets the starting time of the timed tokens and passes the final time to their template's parts.
 * The constructors start at the token's minimum, and SetDetail may replace that before Load. Load
 * gives the display the Timer object but the trigger a plain number, so changing the time
 * afterwards doesn't reach the trigger.
 */
#include "battle/skill/SquadBonusTimed.h"

#include "army/stat/UnitsBundleManager.h"
#include "battle/flow/TimeTrigger.h"
#include "battle/skill/SquadContainer.h"
#include "plan/edit/TimerContainer.h"

namespace
{
constexpr SquadBonusKind kMeteor{BonusType::Meteor, "Meteor_Passive", "icon_slider_fireball", "Hero_FireNovice_FireBall_Taken",
                                 "Hero_FireNovice_FireBall_Put"};
constexpr SquadBonusKind kStag{BonusType::Stag, "Stag_Passive", "icon_slider_stag", "Hero_AyazaDeer_Taken", "Hero_AyazaDeer_Put"};
constexpr SquadBonusKind kTeleporter{BonusType::Teleporter, "Teleporter_Passive", "icon_slider_orb", "Hero_MageOrb_Taken",
                                     "Hero_MageOrb_Put"};

int HeroStat(std::string_view p_hero, std::string_view p_stat)
{
    // False asks for the bundle of the player's own side, not the opponent's.
    return UnitsBundleManager::GetUnitBundle(p_hero, false)->Read<int>(p_stat);
}
} // namespace

void SquadBonusTimed::Load()
{
    SquadBonus::Load();
    if (TimerContainer* const display = Part<TimerContainer>())
        display->Init(m_timer);
    if (TimeTrigger* const trigger = Part<TimeTrigger>())
        trigger->Init(static_cast<float>(m_timer->m_triggerTime));
    if (SquadContainer* const container = Part<SquadContainer>())
        container->Init(m_squad.Lock());
}

SquadBonusMeteor::SquadBonusMeteor(int p_id) : SquadBonusTimed(kMeteor, p_id)
{
    // A virtual call in a constructor reaches the version of the class under construction. It
    // works here, but in the constructor of SquadBonusTimed it couldn't reach this GetTimeMin.
    m_timer->m_triggerTime = GetTimeMin();
}

int SquadBonusMeteor::GetTimeMin() const
{
    return HeroStat("unit.fireadept.name", "meteor.timer.min");
}

SquadBonusStag::SquadBonusStag(int p_id) : SquadBonusTimed(kStag, p_id)
{
    m_timer->m_triggerTime = GetTimeMin();
}

SquadBonusTeleporter::SquadBonusTeleporter(int p_id) : SquadBonusTimed(kTeleporter, p_id)
{
    m_timer->m_triggerTime = GetTimeMin();
}

int SquadBonusTeleporter::GetTimeMax() const
{
    return HeroStat("unit.bluemagician.name", "teleport.timer.max");
}
