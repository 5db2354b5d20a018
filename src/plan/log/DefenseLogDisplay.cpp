/*
 * Fills the defence log from the replays and season results that the session holds. UpdateLog and
 * SetTimestampFilter each choose the entries and pass them to MergeLogs, which merges and cuts
 * them, and UpdateList then replaces the rows. m_filtered separates the two uses: once
 * SetTimestampFilter has set it, neither Start nor a report event replaces the list. _origin has
 * to be set before the rows are made, since each replay row receives it, and the replay menu gets
 * it later too.
 */
#include "plan/log/DefenseLogDisplay.h"

#include "core/language/LanguageManager.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "plan/EventLogLeagueResult.h"
#include "plan/log/DefenseLogCell.h"
#include "plan/log/EventLogCell.h"
#include "plan/replay/MenuReplay.h"
#include "services/ScreenView.h"
#include "session/Session.h"
#include "world/Map.h"
#include "world/map/OpenWorldmap.h"

#include <algorithm>
#include <utility>

using Quorvel::LanguageManager;

namespace
{
/// Whether the entry is a season's end with its result, without which there is nothing to show.
bool HasResult(const std::shared_ptr<EventLog>& p_entry)
{
    // The cast gives null for a replay, so this is false for other kinds of entry as well as for a
    // season without a result.
    const auto season = std::dynamic_pointer_cast<EventLogLeagueResult>(p_entry);
    return season && season->m_leagueResult;
}

/// Keeps the menu of a row near the edge inside the window.
void KeepInside(const RectTransform& p_room, SceneObject& p_menu)
{
    const Rect room = p_room.LocalRect(), menu = p_menu.GetComponent<RectTransform>()->LocalRect();
    const glm::vec2 place(p_menu.LocalPosition());
    // With a room from 0 to 100 and a menu reaching from -10 to 30 around its own position, the
    // position is held between 10 and 70, so 90 becomes 70. The lower bound is applied last and
    // wins when the menu is larger than the room.
    const glm::vec2 inside = glm::max(glm::min(place, room.Max() - menu.Max()), room.m_min - menu.m_min);
    p_menu.SetLocalPosition({inside, p_menu.LocalPosition().z});
}
} // namespace

void DefenseLogDisplay::Start()
{
    // Comes before the test of m_filtered because the popup's rows open the replay menu by event,
    // too.
    NotificationSystem::Subscribe(this);
    ScreenView::Log("Replay List");
    if (m_filtered)
        return;
    // Shows what the session already has, so the list is filled before the request below is
    // answered.
    UpdateLog();
    if (Session::UserCurrent()->IsTutorialDone())
        Session::SyncLastReport();
}

void DefenseLogDisplay::HandleEvent(const ReportUpdatedEvent&)
{
    if (!m_filtered)
        UpdateLog();
}

void DefenseLogDisplay::HandleEvent(const MenuReplayDisplayEvent& p_event)
{
    // Several logs may hear the same event; only the one that has the cell beneath it answers.
    const bool isOurs = p_event.m_defenseLogCell && p_event.m_defenseLogCell->Owner().IsChildOf(Owner());
    if (!isOurs || !m_menuRoot || !p_event.m_rootMenu)
        return;
    if (!_menu)
        _menu = &Instantiate(*m_menu, m_menuRoot.Get());
    _menu->GetComponent<MenuReplay>()->SetReplay(p_event.m_replay, _origin);
    m_menuRoot->SetActive(true);
    _menu->SetPosition(p_event.m_rootMenu->Position());
    // Must follow SetPosition, as it corrects the local position that results from it.
    KeepInside(*m_menuRoot->GetComponent<RectTransform>(), *_menu);
}

bool DefenseLogDisplay::IsGlobal()
{
    // False therefore implies that there is a current map, on which ShowWhetherEmpty relies.
    return OpenWorldmap::WorldmapDisplayed() || Session::State() != UserState::EditingPassive || !Session::MapCurrent();
}

void DefenseLogDisplay::UpdateLog()
{
    const bool isGlobal = IsGlobal();
    _origin = isGlobal ? DefenseLogOrigin::List : DefenseLogOrigin::Map;
    if (isGlobal)
    {
        // Only the log of all maps marks attacks as read; the log of one map may leave out unread
        // ones elsewhere.
        NoteRead();
        return MergeLogs(Session::Replays(), true, kAll);
    }
    const auto& byMap = Session::ReplaysOutpost();
    const auto found = byMap.find(Session::MapCurrent());
    // A map without attacks has no entry and gives an empty list. Without season ends Merge does
    // not sort, so the rows keep the session's order.
    MergeLogs(found == byMap.end() ? Replays() : found->second, false, kAll);
}

void DefenseLogDisplay::NoteRead()
{
    User& user = *Session::UserCurrent();
    if (!user.IsTutorialDone())
        return; // the tutorial still has to show the popup of recent attacks
    user.m_replayNewFilter = user.m_replayTimestampLastReceived;
    // Saves only if the flag was set, since this runs again with each update of the list.
    if (std::exchange(user.m_replayNew, false))
        user.SaveUserPref();
}

DefenseLogDisplay::Replays DefenseLogDisplay::Recent(int p_timestampFilter)
{
    const bool isTutorial = !Session::UserCurrent()->IsTutorialDone();
    Replays recent;
    // The date must be later than the filter: with 100, an attack at 100 is left out and one at
    // 101 is kept.
    std::ranges::copy_if(Session::Replays(), std::back_inserter(recent),
                         [&](const std::shared_ptr<Replay>& p_replay)
                         { return p_replay->m_date > p_timestampFilter && (p_replay->m_fakeReplay != nullptr) == isTutorial; });
    return recent;
}

bool DefenseLogDisplay::HasRecent(int p_timestampFilter)
{
    // Goes through the same Recent and Merge as SetTimestampFilter, so the two agree. The limit on
    // rows is ignored, as it cannot empty a list.
    return !Merge(Recent(p_timestampFilter), true, p_timestampFilter).empty();
}

void DefenseLogDisplay::SetTimestampFilter(int p_timestampFilter)
{
    constexpr int kRecent = 3;
    m_filtered = true;
    // MergeLogs reads this limit, and AddRow reads _origin, so both are set before the call below.
    _maxNumberOfCells = kRecent;
    _origin = DefenseLogOrigin::Popup;
    MergeLogs(Recent(p_timestampFilter), true, p_timestampFilter);
}

DefenseLogDisplay::Entries DefenseLogDisplay::Merge(const Replays& p_replays, bool p_addEventLogs, int p_timestampFilter)
{
    Entries entries(p_replays.begin(), p_replays.end());
    if (p_addEventLogs)
    {
        std::ranges::copy_if(Session::EventLogs(), std::back_inserter(entries),
                             [&](const std::shared_ptr<EventLog>& p_entry)
                             { return HasResult(p_entry) && (p_timestampFilter == kAll || p_entry->m_date > p_timestampFilter); });
        // Being stable, the sort keeps replays ahead of season ends of the same date, as they were
        // put in first.
        std::ranges::stable_sort(entries, std::greater(), &EventLog::m_date);
    }
    return entries;
}

void DefenseLogDisplay::MergeLogs(const Replays& p_replays, bool p_addEventLogs, int p_timestampFilter)
{
    Entries entries = Merge(p_replays, p_addEventLogs, p_timestampFilter);
    // Cuts from the end, which after the sort in Merge holds the oldest entries.
    if (_maxNumberOfCells > 0 && std::ssize(entries) > _maxNumberOfCells)
        entries.resize(static_cast<std::size_t>(_maxNumberOfCells));
    UpdateList(entries);
}

void DefenseLogDisplay::UpdateList(const Entries& p_eventLogs)
{
    if (m_popupTitle)
        m_popupTitle->m_text = LanguageManager::GetStringForKey("battleresults.title");
    for (const auto& row : m_cellParent->Children())
        Destroy(row.get());
    // Counts the rows made, not the entries, so a skipped entry neither breaks the alternating
    // background nor hides the text for an empty list.
    int rows = 0;
    for (const auto& entry : p_eventLogs)
        if (AddRow(entry, rows))
            ++rows;
    ShowWhetherEmpty(rows == 0);
}

bool DefenseLogDisplay::AddRow(const std::shared_ptr<EventLog>& p_entry, int p_index)
{
    if (const auto replay = std::dynamic_pointer_cast<Replay>(p_entry))
    {
        auto* const cell = Instantiate(*m_replayCell, m_cellParent.Get()).GetComponent<DefenseLogCell>();
        cell->UpdateWith(replay, p_index, _origin);
        cell->UpdateBackground(p_index);
        return true;
    }
    // Merge has already dropped such seasons, but UpdateList can also be called directly. The test
    // makes the static cast below valid and meets the condition of EventLogCell::UpdateWith.
    if (!HasResult(p_entry))
        return false;
    Instantiate(*m_seasonCell, m_cellParent.Get())
        .GetComponent<EventLogCell>()
        ->UpdateWith(std::static_pointer_cast<EventLogLeagueResult>(p_entry), p_index);
    return true;
}

void DefenseLogDisplay::ShowWhetherEmpty(bool p_isEmpty)
{
    if (!m_noDefenseLog)
        return;
    m_noDefenseLog->Owner().SetActive(p_isEmpty);
    // Asks IsGlobal again because _origin may also be Popup, which does not tell the two texts
    // apart. The map's name is translated first and then put in place of [MAP].
    m_noDefenseLog->m_text =
        IsGlobal() ? LanguageManager::GetStringForKey("defenselog.nolog.global")
                   : LanguageManager::GetStringForKey("defenselog.nolog.map",
                                                      {{"[MAP]", LanguageManager::GetStringForKey(Session::MapCurrent()->m_nameKey)}});
}
