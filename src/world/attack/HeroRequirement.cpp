/*
 * Shows one unit's picture and level, with a mark for whether it reaches the required level.
 */
#include "world/attack/HeroRequirement.h"

#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "core/widget/OptionalParts.h"
#include "session/GlobalDataManager.h"

void HeroRequirement::SetHero(const std::shared_ptr<UnitData>& p_hero, int p_levelRequire, bool p_iconHead)
{
    // Without a unit the mark is m_invalid even for a required level of 0, and m_level keeps its
    // text.
    const int level = p_hero ? UnitEvolutionsContainer::GetUnitLevel(p_hero) : 0;
    OptionalParts::Draw(m_state, p_hero && level >= p_levelRequire ? m_valid : m_invalid);
    if (!p_hero)
        return OptionalParts::Draw(m_image, GlobalDataManager::Data().m_turtleIcon);
    OptionalParts::Draw(m_image, p_iconHead ? p_hero->m_iconHead : p_hero->m_icon);
    OptionalParts::Write(m_level, std::to_string(level));
}
