/*
 * Computes a unit's level text and draws the badge in one of two looks, plain or completed. The
 * plain look is read from the parts themselves when UpdateWithUnit first runs, and is put back
 * when a later unit is below its highest level, so one badge can serve several units in turn.
 */
#include "army/card/LevelDisplay.h"

#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "presentation/look/MaterialCollection.h"

using namespace OptionalParts;

std::string LevelDisplay::LevelText(const std::shared_ptr<UnitData>& p_unit, bool p_prefix)
{
    const std::string level = std::to_string(std::max(1, UnitEvolutionsContainer::GetUnitLevel(p_unit)));
    return p_prefix ? Quorvel::LanguageManager::GetStringForKey("common.level", {{"[1]", level}}) : level;
}

void LevelDisplay::UpdateWithUnit(const std::shared_ptr<UnitData>& p_unit, bool p_prefix)
{
    // Must come before the parts are recoloured, or the first call would save the changed colours
    // as the plain ones.
    const PlainLook& plain = Plain();
    Show(m_levelRoot, p_unit != nullptr);
    Write(m_level, p_unit ? LevelText(p_unit, p_prefix) : "");
    const bool isCompleted = p_unit && UnitEvolutionsContainer::MaxLevelReached(p_unit);
    if (m_level)
        m_level->m_color = isCompleted ? m_levelColorCompleted : plain.m_textColor;
    if (m_levelIcon)
    {
        // Without a completed icon, the plain one stays even at the highest level.
        m_levelIcon->m_sprite = isCompleted && m_levelIconCompleted ? m_levelIconCompleted : plain.m_icon;
        // Without a unit the icon turns transparent, which also works when no m_levelRoot is set.
        m_levelIcon->m_color = p_unit ? plain.m_iconColor : Color{0, 0, 0, 0};
    }
    if (m_maxLevelReachedImage)
        m_maxLevelReachedImage->Owner().SetActive(isCompleted);
}

const LevelDisplay::PlainLook& LevelDisplay::Plain()
{
    if (!_plain)
    {
        _plain.emplace();
        if (m_level)
            _plain->m_textColor = m_level->m_color;
        if (m_levelIcon)
        {
            _plain->m_iconColor = m_levelIcon->m_color;
            _plain->m_icon = m_levelIcon->m_sprite;
        }
    }
    return *_plain;
}

void LevelDisplay::ShowLevel(bool p_show)
{
    if (m_level)
        m_level->Owner().SetActive(p_show);
}

void LevelDisplay::SetEnabled(bool p_enabled)
{
    if (m_maxLevelReachedImage)
        m_maxLevelReachedImage->m_material = MaterialCollection::Get(p_enabled ? "UI_Saturate" : "UI_Desaturate_dark");
}
