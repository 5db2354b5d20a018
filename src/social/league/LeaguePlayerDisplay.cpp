/*
 * Puts one cell for each league entry into the slots, in order of name. Each update empties the
 * slots and fills them again from the session's league. A slot's index also selects the campaign
 * stage that SetLeague receives as the lock level.
 */
#include "social/league/LeaguePlayerDisplay.h"

#include "session/SessionState.h"
#include "session/User.h"
#include "social/league/LeagueEntryDisplay.h"
#include "social/league/LeagueRow.h"

#include <algorithm>
#include <array>

namespace
{
/// The campaign stage from which the details of each slot's player can be opened.
constexpr std::array kLockLevel = {0, 2, 5, 3, 6, 9, 23, 11, 19, 42, 20, 42, 32, 36, 40, 49, 47, 51, 57};
} // namespace

void LeaguePlayerDisplay::Start()
{
    UpdateDisplay();
    NotificationSystem::Subscribe(this);
}

void LeaguePlayerDisplay::UpdateDisplay()
{
    if (!m_slots || !m_cell)
        return;
    std::vector<std::shared_ptr<LeagueEntry>> entries;
    if (const auto& league = Session::LeagueCurrent())
        entries = league->Entries();
    if (!m_displayUser)
        std::erase_if(entries, [](const auto& p_entry) { return p_entry->m_name == Session::UserCurrent()->NickName(); });
    // Sorting by name keeps a change of score from moving players to other slots, and so to other
    // lock levels.
    std::ranges::stable_sort(entries, {}, &LeagueEntry::m_name);
    CleanSlots();
    // The smallest of the three limits the loop: 25 entries and 30 slots still fill only 19, the
    // size of kLockLevel. Further entries are left out.
    const std::size_t count = std::min({entries.size(), m_slots->ChildCount(), kLockLevel.size()});
    for (std::size_t i = 0; i < count; ++i)
        Instantiate(*m_cell, &m_slots->ChildAt(i))
            .GetComponent<LeagueEntryDisplay>()
            ->SetLeague(entries[i], false, false, kLockLevel.at(i));
}

void LeaguePlayerDisplay::CleanSlots()
{
    for (const auto& slot : m_slots->Children())
        CleanSlot(*slot);
}

void LeaguePlayerDisplay::CleanSlot(SceneObject& p_slot)
{
    for (const auto& child : p_slot.Children())
        LeagueRow::Remove(*child);
}
