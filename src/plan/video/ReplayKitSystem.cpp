/*
 * Starts and stops the device's recorder around a battle and tracks whether its film can be
 * shared. Battle events record in _isWanted what should happen and send the request; the recorder
 * answers through callbacks, which update _recording and m_recordSuccess. Two flags are needed
 * because a start may be confirmed only after the battle has been left. Initialize has to run
 * through first, since it subscribes to the events, reads the switch and installs the callbacks.
 */
#include "plan/video/ReplayKitSystem.h"

#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"
#include "core/util/Reading.h"
#include "engine/platform/Log.h"
#include "session/SessionState.h"

namespace
{
constexpr const char* kRecordFile = "rec.dat";
}

void ReplayKitSystem::Start()
{
    StartRoutine(Initialize());
}

Routine ReplayKitSystem::Initialize()
{
    // The switch is read from a file, so its folder must be known first. Even if it already is,
    // the routine waits for the end of one frame.
    do
        co_await EndOfFrame();
    while (!PathManager::IsInitialized());
    NotificationSystem::Subscribe(this);
    LoadLocal();
    ScreenRecorder& recorder = ScreenRecorder::Current();
    recorder.m_onStarted = [this](const auto& p_fault) { HandleActionRecordStarted(p_fault); };
    recorder.m_onStopped = [this](const auto& p_fault) { HandleActionRecordStoped(p_fault); };
    recorder.m_onInterrupted = [this](const auto& p_fault) { HandleActionRecordInterrupted(p_fault); };
    recorder.m_onShareDialogFinished = [this](const auto& p_destinations) { HandleActionShareDialogFinished(p_destinations); };
}

void ReplayKitSystem::OnDestroy()
{
    // The callbacks hold a plain pointer to this object, so the recorder must not keep them beyond
    // its life.
    ScreenRecorder& recorder = ScreenRecorder::Current();
    recorder.m_onStarted = recorder.m_onStopped = nullptr;
    recorder.m_onInterrupted = nullptr;
    recorder.m_onShareDialogFinished = nullptr;
}

// --- The switch ---

void ReplayKitSystem::SetRecordEnabled(bool p_enabled)
{
    _recordEnabled = p_enabled;
    SaveLocal();
}

void ReplayKitSystem::SaveLocal()
{
    LocalFile::Write(PathManager::PersistentDataPath() + kRecordFile, Value::Of({{"record", _recordEnabled ? "True" : "False"}}));
}

void ReplayKitSystem::LoadLocal()
{
    _recordEnabled = Reading::Truth(LocalFile::Read(PathManager::PersistentDataPath() + kRecordFile), "record");
}

// --- The film of a battle ---

void ReplayKitSystem::HandleEvent(const BattleObservationPhaseEvent&)
{
    // Reset in any state, so that the film of an earlier battle can't be shared as that of this
    // one. An attack is filmed from this phase on, a replay from BattleStartEvent.
    m_recordSuccess = false;
    if (Session::State() == UserState::PlayingActive)
        StartRecord();
}

void ReplayKitSystem::HandleEvent(const BattleStartEvent&)
{
    m_recordSuccess = false;
    if (Session::State() == UserState::WatchingReplay)
        StartRecord();
}

void ReplayKitSystem::HandleEvent(const BattleResultDisplayEvent&)
{
    constexpr float kResultInView = 1.5f;
    StartRoutine(StopRecord(kResultInView));
}

void ReplayKitSystem::HandleEvent(const BattleExitEvent&)
{
    // No delay, because StopRecord checks the session's state, which may no longer be that of the
    // battle a moment later.
    StartRoutine(StopRecord(0));
}

void ReplayKitSystem::HandleEvent(const RebootEvent&)
{
    // StopRecord is not used here, since its check of the session's state could refuse to stop
    // after a restart.
    _isWanted = false;
    if (_recording)
        StopRecorder();
}

void ReplayKitSystem::StartRecord()
{
    // Set before the start is requested, because HandleActionRecordStarted reads it and would stop
    // an unwanted film.
    _isWanted = _recordEnabled;
    if (_recordEnabled)
        ScreenRecorder::Current().Start(true);
}

void ReplayKitSystem::StopRecorder()
{
    // Cleared with the request, not with the recorder's answer, so that an exit soon after the
    // result doesn't stop the recorder twice.
    _recording = false;
    ScreenRecorder::Current().Stop();
}

Routine ReplayKitSystem::StopRecord(float p_delay)
{
    if (p_delay > 0)
        co_await Seconds(p_delay);
    const bool isFilmed = Session::State() == UserState::PlayingActive || Session::State() == UserState::WatchingReplay;
    if (!isFilmed || !_recordEnabled)
        co_return;
    // Cleared even if the recorder hasn't confirmed its start yet; HandleActionRecordStarted then
    // stops it as soon as it does.
    _isWanted = false;
    if (_recording)
        StopRecorder();
}

void ReplayKitSystem::HandleEvent(const ReplayKitShareRecordEvent&)
{
    if (CanShare())
        ScreenRecorder::Current().ShowShareDialog();
}

// --- What the recorder tells ---

void ReplayKitSystem::HandleActionRecordStarted(const ScreenRecorder::Fault& p_fault)
{
    if (p_fault)
        return Log::Warning("Record start failed: {}", *p_fault);
    _recording = true;
    // Devices ask the player first. If the player has left the battle meanwhile, nothing else would switch the microphone off.
    if (!_isWanted)
        StopRecorder();
}

void ReplayKitSystem::HandleActionRecordStoped(const ScreenRecorder::Fault& p_fault)
{
    // The film can be shared from the recorder's answer on, not from the request to stop. The flag
    // is set before the event goes out, so listeners that ask CanShare get the new answer.
    m_recordSuccess = !p_fault;
    if (p_fault)
        Log::Warning("Error: {}", *p_fault);
    else
        NotificationSystem::Publish(ReplayKitRecordEndEvent());
}

void ReplayKitSystem::HandleActionRecordInterrupted(const std::string& p_fault)
{
    Log::Warning("Video was interrupted with error: {}", p_fault);
}

void ReplayKitSystem::HandleActionShareDialogFinished(const std::vector<std::string>& p_destinations)
{
    if (p_destinations.empty())
        Log::Info("User declined video sharing!");
}
