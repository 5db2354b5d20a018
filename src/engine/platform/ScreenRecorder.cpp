/*
 * Answers each recorder call through the matching listener, but not inside the call: the answer
 * waits in ServiceCalls until Deliver runs it. The base class answers Start and Stop with a fault
 * and the share dialog with an empty list. The scripted recorder notes the call in the journal
 * first, then answers with the fields that the test has set.
 */
#include "engine/platform/ScreenRecorder.h"

#include "engine/platform/ServiceCalls.h"

namespace
{
/// Answers later, to the listener that is set by then.
template <typename Listener, typename Answer>
void AnswerRecorderCall(Listener ScreenRecorder::*p_listener, const Answer& p_answer)
{
    // The answer is copied now, so changing m_startFault after Start has no effect on a call
    // already made.
    ServiceCalls::AnswerLater(
        [p_listener, p_answer]
        {
            // Works on a copy of the listener, which may therefore replace or clear its own
            // notification while it runs.
            if (const Listener listener = ScreenRecorder::Current().*p_listener)
                listener(p_answer);
        });
}
} // namespace

std::shared_ptr<ScreenRecorder> ScreenRecorder::MakeOwn()
{
    return std::make_shared<ScreenRecorder>();
}

// --- A device without a recorder ---

void ScreenRecorder::Start(bool)
{
    AnswerRecorderCall(&ScreenRecorder::m_onStarted, Fault("this device can't record its screen"));
}

void ScreenRecorder::Stop()
{
    AnswerRecorderCall(&ScreenRecorder::m_onStopped, Fault("nothing is being recorded"));
}

void ScreenRecorder::ShowShareDialog()
{
    AnswerRecorderCall(&ScreenRecorder::m_onShareDialogFinished, std::vector<std::string>());
}

// --- A recorder that works, for tests ---

void ScriptedScreenRecorder::Start(bool p_withMicrophone)
{
    ServiceCalls::Note(p_withMicrophone ? "recorder start with microphone" : "recorder start");
    AnswerRecorderCall(&ScreenRecorder::m_onStarted, m_startFault);
}

void ScriptedScreenRecorder::Stop()
{
    ServiceCalls::Note("recorder stop");
    AnswerRecorderCall(&ScreenRecorder::m_onStopped, m_stopFault);
}

void ScriptedScreenRecorder::ShowShareDialog()
{
    ServiceCalls::Note("recorder share");
    AnswerRecorderCall(&ScreenRecorder::m_onShareDialogFinished, m_destinations);
}
