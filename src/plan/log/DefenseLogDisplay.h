#pragma once
// The list of what happened to the player's defences: a row for each attack on him and for each league season that ended.
//
// When it opens it asks the server what has happened since, and shows that as it comes.
// Over the camp and the world map it tells of all his maps, in a plan's editor of that map alone. The popup of recent
// defences sets the list itself: between being made and its start.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"

class Text;

class DefenseLogDisplay : public Component,
                          public Hears<DefenseLogDisplay, ReportUpdatedEvent, MenuReplayDisplayEvent>
{
public:
    using Replays = std::vector<std::shared_ptr<Replay>>;
    using Entries = std::vector<std::shared_ptr<EventLog>>;
    static constexpr int kAll = -1; ///< in place of a date: whatever its age

    std::shared_ptr<SceneObject> m_replayCell; ///< a DefenseLogCell
    std::shared_ptr<SceneObject> m_seasonCell; ///< an EventLogCell
    std::shared_ptr<SceneObject> m_menu;       ///< a MenuReplay
    Ref<SceneObject> m_cellParent;
    Ref<SceneObject> m_menuRoot; ///< covers the list while the menu is open; may be off until then
    Ref<Text> m_noDefenseLog;    ///< in place of the list when that is empty; may be absent
    Ref<Text> m_popupTitle;      ///< may be absent
    bool m_filtered = false;     ///< somebody else sets the list

    void Start() override;
    void HandleEvent(const ReportUpdatedEvent& p_event);
    void HandleEvent(const MenuReplayDisplayEvent& p_event);

    void UpdateLog();
    /// Shows these, newest first, with the ends of seasons after a date if they are wanted.
    void MergeLogs(const Replays& p_replays, bool p_addEventLogs, int p_timestampFilter);
    /// The newest three entries after the date.
    void SetTimestampFilter(int p_timestampFilter);
    /// Whether there are any.
    static bool HasRecent(int p_timestampFilter);
    void UpdateList(const Entries& p_eventLogs);

private:
    /// Whether it tells of all maps.
    static bool IsGlobal();
    static Replays Recent(int p_timestampFilter);
    static Entries Merge(const Replays& p_replays, bool p_addEventLogs, int p_timestampFilter);
    /// What stands in the log of all maps is no news any more.
    static void NoteRead();
    bool AddRow(const std::shared_ptr<EventLog>& p_entry, int p_index);
    void ShowWhetherEmpty(bool p_isEmpty);

    Ref<SceneObject> _menu; ///< made once
    DefenseLogOrigin _origin = DefenseLogOrigin::List;
    int _maxNumberOfCells = 0; ///< 0: all

    BOOST_DESCRIBE_CLASS(DefenseLogDisplay, (Component),
                         (m_replayCell, m_seasonCell, m_menu, m_cellParent, m_menuRoot, m_noDefenseLog, m_popupTitle, m_filtered,
                          UpdateLog),
                         (), ())
};
