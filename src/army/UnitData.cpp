/*
 * Derives names, level limits, attack range, picture and scaled stats from the fields of a unit
 * definition. The name key is the root of the text lookups and of the leadership stat's name,
 * which links a troop to the heroes who lead it. The stat calculations are static and use the
 * bundle passed in, not the definition's own template.
 */
#include "army/UnitData.h"

#include "army/stat/Scaled.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteLink.h"
#include "engine/content/Assets.h"
#include "session/GlobalDataManager.h"

#include <boost/algorithm/string/erase.hpp>
#include <fmt/format.h>

std::string UnitData::ShortName() const
{
    std::string name = m_nameKey;
    boost::algorithm::erase_all(name, "unit.");
    boost::algorithm::erase_all(name, ".name");
    return name;
}

const std::string& UnitData::LeadershipName() const
{
    // Built on the first call and then kept, so m_nameKey must be set before and not change later.
    if (_leadershipName.empty())
        _leadershipName = "leadership." + ShortName();
    return _leadershipName;
}

std::string UnitData::LocalizedName() const
{
    return Quorvel::LanguageManager::GetStringForKey(m_nameKey);
}
std::string UnitData::LocalizedNamePlural() const
{
    return Quorvel::LanguageManager::GetStringForKey(m_pluralNameKey);
}

int UnitData::MaxLevel() const
{
    return m_evolutions.empty() ? 1 : m_evolutions.back()->m_upgrade.m_level;
}

int UnitData::MaxLevelForCampLevel(int p_campLevel) const
{
    int level = 0;
    for (const auto& evolution : m_evolutions)
    {
        // Stops at the first record that needs a higher camp, so camp levels must not fall along
        // the list. If level 2 needs camp 1 and level 3 needs camp 3, camp 2 allows level 2. The
        // result is 0 when even the first record needs more.
        if (evolution->m_minCampLevel > p_campLevel)
            break;
        level = evolution->m_upgrade.m_level;
    }
    return level;
}

float UnitData::AttackRange() const
{
    switch (m_attackRangedType)
    {
    case AttackRangedType::Short:
        return GlobalDataManager::Data().m_rangeShortCombat;
    case AttackRangedType::Long:
        return GlobalDataManager::Data().m_rangeLongCombat;
    case AttackRangedType::None:
        break;
    }
    return m_actionCloseRange;
}

std::shared_ptr<Sprite> UnitData::ImageFull() const
{
    // A sprite set directly wins over the named link.
    if (m_imageFull)
        return m_imageFull;
    const std::string link = "SpriteLink/" + m_imageFullName;
    if (m_imageFullName.empty() || !Assets::HasTemplate(link))
        return nullptr;
    const auto* holder = Assets::LoadTemplate(link)->GetComponent<SpriteLink>();
    return holder ? holder->m_sprite : nullptr;
}

int UnitData::ComputedVariableInt(const std::shared_ptr<VariableBundle>& p_bundle, std::string_view p_name)
{
    const VariableInt* stat = p_bundle ? p_bundle->Get<VariableInt>(p_name) : nullptr;
    if (!stat)
        return 0;
    int value = stat->Value();
    // The order of rounding matters: 5 times 1.5 gives 7, and times 1.5 again gives 10, while a
    // single factor of 2.25 would give 11.
    if (const auto* power = p_bundle->Get<VariableFloat>("coef.power"))
        value = Scaled(value, power->Value());
    if (const auto* own = p_bundle->Get<VariableFloat>(fmt::format("coef.{}", p_name)))
        value = Scaled(value, own->Value());
    return value;
}

int UnitData::ComputedMinimalDamage(const std::shared_ptr<VariableBundle>& p_bundle)
{
    return Scaled(GlobalDataManager::Data().m_minimumDamage, p_bundle ? p_bundle->Read<float>("coef.power", 1) : 1);
}
