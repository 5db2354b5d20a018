/*
 * Works out what the next level of an evolution line brings and writes it as text. Leadership
 * lines compare the troop numbers in two records, while stat lines compare two stat bundles, one
 * with the present level and one with the next added. NextGain gives the short form, and the three
 * displays fill the details for leadership, abilities and stats. Each display keeps its old
 * content when it gets a null line.
 */
#include "army/upgrade/EvolutionDetails.h"

#include "army/UnitData.h"
#include "army/UnitEvolution.h"
#include "army/stat/MutagenDataBase.h"
#include "army/stat/UnitsBundleManager.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "presentation/look/MaterialCollection.h"

#include <array>
#include <optional>

using namespace OptionalParts;
using Quorvel::LanguageManager;
using Quorvel::Utils::GetColorString;

namespace
{
/// How many troops the hero leads with this record. No value without a known modifier.
std::optional<int> GetMutagenValue(const UnitEvolution::Record& p_record)
{
    // Only the first modifier of the record counts.
    if (!p_record || p_record->m_mutagens.empty())
        return std::nullopt;
    const auto mutagen = MutagenDataBase::Mutagen(p_record->m_mutagens.front());
    return mutagen ? std::optional(static_cast<int>(mutagen->m_value)) : std::nullopt;
}

/// The unit's stats now, and a copy with the next level. Also adds the present level's modifiers to the unit's own stats.
std::pair<std::shared_ptr<VariableBundle>, std::shared_ptr<VariableBundle>> StatsBeforeAndAfter(const UnitEvolution& p_line)
{
    const auto bundle = UnitsBundleManager::GetUnitBundle(p_line.UnitData()->m_nameKey, false);
    // AddMutagens skips modifiers that are already active, so calling this repeatedly for one line
    // doesn't stack them.
    if (const auto& current = p_line.CurrentEvolution())
        bundle->AddMutagens(current->m_mutagens);
    const auto preview = std::make_shared<VariableBundle>();
    // The copy is made after the present level was added and before the next one is. The preview
    // thus holds both levels, and the next level's modifiers never reach the unit's own stats.
    preview->InitWithBundle(bundle.get());
    if (const auto& next = p_line.NextEvolution())
        preview->AddMutagens(next->m_mutagens);
    return {bundle, preview};
}
} // namespace

std::string NextGain(const UnitEvolution& p_line)
{
    if (!p_line.NextEvolution() || p_line.SortType() == SortType::Power)
        return {};
    // A missing record counts as 0, so the first level shows its full number. Going from 10 troops
    // to 15 gives "+5".
    if (p_line.SortType() == SortType::Leadership)
        return "+" +
               std::to_string(GetMutagenValue(p_line.NextEvolution()).value_or(0) - GetMutagenValue(p_line.CurrentEvolution()).value_or(0));
    constexpr const char* kLife = "hp";
    const auto [now, then] = StatsBeforeAndAfter(p_line);
    const int before = UnitData::ComputedVariableInt(now, kLife);
    const int gain = UnitData::ComputedVariableInt(then, kLife) - before;
    // Adding half of the divisor rounds to the nearest percent: 300 hp with a gain of 23 gives
    // (2300 + 150) / 300 = 8, where plain division would give 7. The check for a positive value
    // also prevents a division by zero.
    return before > 0 && gain > 0
               ? "+" + std::to_string((gain * 100 + before / 2) / before) + LanguageManager::GetStringForKey("common.percent")
               : "";
}

void LeadershipEvolutionDisplay::SetUnitEvolution(const std::shared_ptr<UnitEvolution>& p_unitEvolution)
{
    if (!p_unitEvolution)
        return;
    const int current = GetMutagenValue(p_unitEvolution->CurrentEvolution()).value_or(0);
    std::string text = std::to_string(current);
    // The gain is added only if the next record has a known modifier; at the last level the
    // present number stands alone.
    if (const auto next = GetMutagenValue(p_unitEvolution->NextEvolution()))
        text += " " + GetColorString(m_upgradeColor, "+" + std::to_string(*next - current));
    Write(m_leadershipEvolutionText, text);
    const auto troop = p_unitEvolution->LeadershipTroop();
    // A null image is passed when the line has no troop, so that the previous line's icon doesn't
    // stay.
    Draw(m_troopIcon, troop ? troop->ImageFull() : nullptr);
}

void AbilityEvolutionDisplay::SetUnitEvolution(const std::shared_ptr<UnitEvolution>& p_evolution)
{
    if (!p_evolution)
        return;
    Write(m_abilityDescription, LanguageManager::GetStringForKey(p_evolution->DescriptionKey()));
    Draw(m_abilityIcon, SpriteCollection::Get(p_evolution->IconName()));
    // The material is set for both states, because the same icon is reused for locked and open
    // abilities.
    if (m_abilityIcon)
        m_abilityIcon->m_material = MaterialCollection::Get(p_evolution->Locked() ? "UI_Desaturate" : "UI_Saturate");
}

void StatsEvolutionDisplay::SetUnitEvolution(const std::shared_ptr<UnitEvolution>& p_unitEvolution)
{
    if (!p_unitEvolution)
        return;
    const auto [bundle, preview] = StatsBeforeAndAfter(*p_unitEvolution);
    constexpr std::array kNames{"hp", "armor", "damage.close", "damage.range"};
    // The labels in m_stats follow the order of kNames. Missing labels at the end drop their
    // stats, and extra labels are left untouched.
    for (std::size_t index = 0; index < std::min(kNames.size(), m_stats.size()); ++index)
    {
        const int value = UnitData::ComputedVariableInt(bundle, kNames[index]);
        // The gain is the difference of two computed values: 300 now and 345 in the preview give
        // "300 + 45", with the second part in the upgrade colour.
        const int gain = UnitData::ComputedVariableInt(preview, kNames[index]) - value;
        std::string text = Quorvel::Utils::GroupNumberSeparated(value);
        if (gain != 0)
            text += " " + GetColorString(m_upgradeColor, "+ " + Quorvel::Utils::GroupNumberSeparated(gain));
        Write(m_stats[index], text);
    }
}
