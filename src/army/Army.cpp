/*
 * Keeps one side's squads in order of their index and answers questions about them. Changes are
 * tracked in two places, in the squads and in the army's own counter, so that an army without
 * squads can need saving too. Unit levels aren't stored as such but read from modifier names and
 * cached.
 */
#include "army/Army.h"

#include "army/UnitData.h"
#include "army/stat/UnitsBundleManager.h"
#include "session/SessionState.h"

#include <charconv>
#include <fmt/format.h>

namespace
{
bool IsLevelModifier(const std::string& p_name)
{
    return p_name.find(kLevelModifier) != std::string::npos;
}

/// The first number in the name; 0 when there is none or it doesn't fit into an int.
int LevelOf(const std::string& p_modifier)
{
    const auto digits = p_modifier.find_first_of("0123456789");
    int level = 0;
    if (digits != std::string::npos)
        std::from_chars(p_modifier.data() + digits, p_modifier.data() + p_modifier.size(), level);
    return level;
}
} // namespace

Army::Army(const std::string& p_mapName)
{
    // An empty name leaves m_map null.
    if (!p_mapName.empty())
        m_map = Session::FindMap(p_mapName);
}

// --- Changes ---

bool Army::Dirty() const
{
    return std::ranges::any_of(m_squads, [](const auto& p_squad) { return p_squad->Dirty(); });
}
void Army::SetDirty(bool p_dirty)
{
    for (const auto& squad : m_squads)
        squad->SetDirty(p_dirty);
}
bool Army::Refill() const
{
    return std::ranges::any_of(m_squads, [](const auto& p_squad) { return p_squad->Refill(); });
}
void Army::SetRefill(bool p_refill)
{
    for (const auto& squad : m_squads)
        squad->SetRefill(p_refill);
}

void Army::ClearDirty(std::uint64_t p_savedAt)
{
    for (const auto& squad : m_squads)
        squad->ClearDirty(p_savedAt);
    // A change made while saving stays marked: with p_savedAt 5, a change counted as 7 is kept and
    // one counted as 5 is cleared.
    if (_changedAt <= p_savedAt)
        _changedAt = 0;
}

void Army::MarkChanged()
{
    SetDirty(true);
    _changedAt = Squad::CountChange(); // makes NeedsSave() true even without squads
}

// --- Squads ---

std::shared_ptr<Squad> Army::GetSquad(int p_index) const
{
    const auto squad = std::ranges::find(m_squads, p_index, &Squad::m_index);
    return squad == m_squads.end() ? nullptr : *squad;
}

// An index already in use isn't refused. GetSquad then finds the older squad, because the sort is
// stable and the new one was appended behind it.
std::shared_ptr<Squad> Army::AddSquad(TeamPlayer p_team, int p_index)
{
    const auto squad = std::make_shared<Squad>(Share(*this));
    squad->m_team = p_team;
    squad->m_index = p_index;
    m_squads.push_back(squad);
    SortSquads();
    return squad;
}

void Army::SortSquads()
{
    std::ranges::stable_sort(m_squads, {}, &Squad::m_index);
}

// Marks nothing as changed. A caller that wants the removal saved has to call MarkChanged, since
// Dirty asks only the squads that remain.
void Army::RemoveSquad(int p_index)
{
    std::erase_if(m_squads, [&](const auto& p_squad) { return p_squad->m_index == p_index; });
}

void Army::TakeSquads(Army& p_other)
{
    m_squads = std::exchange(p_other.m_squads, {});
    // The squads still link back to p_other and must be pointed to their new owner.
    for (const auto& squad : m_squads)
        squad->SetArmy(Share(*this));
}

int Army::NumberOfUnit(std::string_view p_unitNameKey) const
{
    int number = 0;
    for (const auto& squad : m_squads)
        number += squad->NumberOfUnit(p_unitNameKey);
    return number;
}

int Army::MaxNumberOfUnit(const std::shared_ptr<UnitData>& p_unit) const
{
    int number = 0;
    // A hero is compared with the squad's hero, other units with its troop type. Both compare
    // pointers, so a different UnitData with the same name key doesn't count.
    for (const auto& squad : m_squads)
        if ((p_unit->m_isHero ? squad->m_hero : squad->UnitType()) == p_unit)
            number += Squad::MaxNumberOfUnit(squad->m_hero, p_unit);
    return number;
}

// --- Levels ---

int Army::LevelForUnit(const std::shared_ptr<UnitData>& p_unit)
{
    // The entry is made even when no level is found, so a 0 is cached as well. Whoever changes
    // m_modifiers later must clear m_levels, as SetLevel does. Of several level modifiers the
    // highest counts: 2 and 5 give 5.
    const auto [known, isNew] = m_levels.try_emplace(p_unit->m_nameKey, 0);
    if (isNew)
        if (const auto* modifiers = m_modifiers.Find(p_unit->m_nameKey))
            for (const std::string& name : *modifiers)
                if (IsLevelModifier(name))
                    known->second = std::max(known->second, LevelOf(name));
    return known->second;
}

void Army::SetLevel(int p_level)
{
    // Units without an entry in m_modifiers get none here and keep level 0.
    for (auto& [unit, names] : m_modifiers)
    {
        // The old level must go first. LevelForUnit takes the highest, so lowering 5 to 3 would
        // otherwise have no effect.
        std::erase_if(names, IsLevelModifier);
        names.push_back(fmt::format("{}{}", kLevelModifier, p_level));
    }
    m_levels.clear();
}
