/*
 * Collects the units that count for a campaign stage and works out how many are good enough.
 * OfHeroes and OfTroops differ in where the units come from and which of the stage's numbers they
 * use. Both call Count last, since it needs the complete m_units.
 */
#include "world/attack/BattleRequirement.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/CampaignStage.h"

#include <algorithm>

BattleRequirement BattleRequirement::OfHeroes(const CampaignStage& p_stage)
{
    BattleRequirement requirement{p_stage.m_requirementHeroLevel, p_stage.m_requirementHeroNumber, 0, {}};
    for (const auto& squad : Session::UserCurrent()->ActiveArmy()->m_squads)
        if (squad->m_hero)
            requirement.m_units.push_back(squad->m_hero);
    requirement.Count();
    return requirement;
}

BattleRequirement BattleRequirement::OfTroops(const CampaignStage& p_stage)
{
    BattleRequirement requirement{p_stage.m_requirementTroopLevel, p_stage.m_requirementTroopNumber, 0, {}};
    for (const auto& stock : Session::UserCurrent()->UnitRoster()->Stocks())
        if (!stock->UnitData()->m_isHero)
            requirement.m_units.push_back(stock->UnitData());
    requirement.Count();
    return requirement;
}

void BattleRequirement::Count()
{
    const auto level = [](const std::shared_ptr<UnitData>& p_unit) { return UnitEvolutionsContainer::GetUnitLevel(p_unit); };
    // With m_level 3 and units of levels 2, 5 and 3, m_filled is 2, which meets an m_number of 2.
    // After the sort below, the first m_filled units are the ones that qualify; equal levels keep
    // their order.
    m_filled = static_cast<int>(std::ranges::count_if(m_units, [&](const auto& p_unit) { return level(p_unit) >= m_level; }));
    std::ranges::stable_sort(m_units, std::greater(), level);
}
