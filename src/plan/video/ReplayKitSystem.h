#pragma once
// Films the player's attacks, and the replays that they watch, with the device's own recorder, if the player has switched that on.
// Afterwards the player can share the film.
//
// Belongs on the object that is kept for the whole run, since the switch is read from its file only at the start.
#include "core/event/NotificationSystem.h"
#include "core/event/RebootEvent.h"
#include "engine/object/Component.h"
#include "engine/platform/ScreenRecorder.h"
#include "events/BattleCourseEvents.h"
#include "plan/video/VideoEvents.h"

class ReplayKitSystem : public Component,
                        public Hears<ReplayKitSystem, BattleObservationPhaseEvent, BattleStartEvent, BattleExitEvent,
                                     BattleResultDisplayEvent, ReplayKitShareRecordEvent, RebootEvent>
{
public:
    static inline bool m_recordSuccess = false; ///< there is a film of the last battle to share

    void Start() override;
    void OnDestroy() override;
    void HandleEvent(const BattleObservationPhaseEvent& p_event);
    void HandleEvent(const BattleStartEvent& p_event);
    void HandleEvent(const BattleResultDisplayEvent& p_event);
    void HandleEvent(const BattleExitEvent& p_event);
    void HandleEvent(const ReplayKitShareRecordEvent& p_event);
    void HandleEvent(const RebootEvent& p_event); ///< a restart of the session ends the battle without a result

    /// Whether the player has switched filming on. SetRecordEnabled also stores it.
    static bool RecordEnabled() { return _recordEnabled; }
    static void SetRecordEnabled(bool p_enabled);
    static void SaveLocal();
    static void LoadLocal();
    static bool CanShare() { return _recordEnabled && m_recordSuccess; }

    /// Stops filming after p_delay seconds, if Session::State is still that of the battle. With 0 it stops before StartRoutine returns.
    Routine StopRecord(float p_delay);

private:
    Routine Initialize();
    void StartRecord();
    void StopRecorder();

    void HandleActionRecordStarted(const ScreenRecorder::Fault& p_fault);
    void HandleActionRecordStoped(const ScreenRecorder::Fault& p_fault);
    void HandleActionRecordInterrupted(const std::string& p_fault);
    void HandleActionShareDialogFinished(const std::vector<std::string>& p_destinations);

    static inline bool _recordEnabled = false;
    bool _recording = false; ///< the recorder has reported that it runs
    bool _isWanted = false;  ///< the running battle is to be filmed

    BOOST_DESCRIBE_CLASS(ReplayKitSystem, (Component), (), (), ())
};
