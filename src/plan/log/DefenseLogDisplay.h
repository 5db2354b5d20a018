#pragma once
// The defence log: a row for each attack on the player and for each league season that ended. From a plan's editor, it lists only the
// attacks on that map, unless the world map is open.
//
// When it opens after the tutorial, it requests new entries from the server and shows them when they come. The popup of recent attacks
// requests nothing and sets the list itself, between the log's creation and its Start.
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
    static constexpr int kAll = -1; ///< instead of a date: entries of any age

    std::shared_ptr<SceneObject> m_replayCell; ///< a DefenseLogCell
    std::shared_ptr<SceneObject> m_seasonCell; ///< an EventLogCell
    std::shared_ptr<SceneObject> m_menu;       ///< a MenuReplay
    Ref<SceneObject> m_cellParent;
    Ref<SceneObject> m_menuRoot; ///< covers the list while the menu is open; may be off until then
    Ref<Text> m_noDefenseLog;    ///< in place of the list when that is empty; may be absent
    Ref<Text> m_popupTitle;      ///< may be absent
    bool m_filtered = false;     ///< SetTimestampFilter has set the list

    void Start() override;
    void HandleEvent(const ReportUpdatedEvent& p_event);
    void HandleEvent(const MenuReplayDisplayEvent& p_event);

    void UpdateLog();
    /// Shows these replays. With p_addEventLogs, adds the ends of seasons after the date and sorts all, newest first. Limited by
    /// _maxNumberOfCells.
    void MergeLogs(const Replays& p_replays, bool p_addEventLogs, int p_timestampFilter);
    /// Shows the newest entries after the date, at most three. The tutorial's own attack appears only during the tutorial, without others.
    void SetTimestampFilter(int p_timestampFilter);
    /// Whether SetTimestampFilter would show any entry.
    static bool HasRecent(int p_timestampFilter);
    void UpdateList(const Entries& p_eventLogs);

private:
    /// Whether UpdateLog lists the attacks on all maps.
    static bool IsGlobal();
    static Replays Recent(int p_timestampFilter);
    static Entries Merge(const Replays& p_replays, bool p_addEventLogs, int p_timestampFilter);
    /// Marks all attacks as read, except during the tutorial.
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
