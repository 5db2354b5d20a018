#pragma once
// The device's recorder for films of the screen, with its own window to share the last one. Each operation is answered by a notification,
// later; the recorder may also stop by itself. This class itself stands for a device without a recorder: Start and Stop fail.
//
// Each notification has only one listener: an object that ends must remove its own.
#include "engine/platform/OutsideService.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class ScreenRecorder : public OutsideService<ScreenRecorder>
{
public:
    using Fault = std::optional<std::string>; ///< what went wrong; none for a success

    // --- Notifications, on the main thread ---
    std::function<void(const Fault& p_fault)> m_onStarted;
    std::function<void(const Fault& p_fault)> m_onStopped;
    std::function<void(const std::string& p_fault)> m_onInterrupted;
    std::function<void(const std::vector<std::string>& p_destinations)> m_onShareDialogFinished; ///< empty when nothing was shared

    virtual ~ScreenRecorder() = default;

    virtual void Start(bool p_withMicrophone);
    virtual void Stop();
    virtual void ShowShareDialog();

    static std::shared_ptr<ScreenRecorder> MakeOwn();
};

/// A recorder for tests: they set its next answers and read its calls in the journal (ServiceCalls.h).
class ScriptedScreenRecorder : public ScreenRecorder
{
public:
    Fault m_startFault;
    Fault m_stopFault;
    std::vector<std::string> m_destinations;

    void Start(bool p_withMicrophone) override;
    void Stop() override;
    void ShowShareDialog() override;
};
