#pragma once
// The popup for a failed request. Its text depends on the error code.
//
//     if (!ErrorDisplay::DisplayPopupError(p_reply, false))
//         ... // no popup for this code: try again
//
// If an error popup is on top already, it shows the next error, too.
#include "core/event/NotificationSystem.h"
#include "engine/object/Value.h"
#include "presentation/camera/BlurMode.h"
#include "presentation/popup/Popup.h"

#include <string>

class SendNotification;
class Text;

class ErrorDisplay : public Component,
                     public Hears<ErrorDisplay, BackButtonEvent>
{
public:
    Ref<Text> m_title; ///< may be absent
    Ref<Text> m_text;
    Ref<SceneObject> m_helpButton;
    bool m_reboot = false;                     ///< the button starts the session over
    Ref<SendNotification> m_sendMessageButton; ///< when there is one, the button only sends its notification

    void Start() override;
    /// The device's back key does what the button does.
    void HandleEvent(const BackButtonEvent& p_event);

    /// Opens the popup, or takes the error popup on top, with a new lock and the usual title. Null when there is no template.
    static ErrorDisplay* ShowErrorPopup(BlurMode p_blur, bool p_lockCancel);
    /// With `p_reboot`, the button starts the session over, and the popup can't be cancelled.
    static ErrorDisplay* DisplayPopupError(int p_code, bool p_reboot, bool p_showHelp);
    /// Shows the error of a failed reply. False, without a popup, for a code after which the request may be tried again.
    static bool DisplayPopupError(const Value& p_failure, bool p_reboot);

    void SetTitleString(const std::string& p_text);
    void SetErrorString(const std::string& p_text);
    /// Shows the text of the code, or the common text when it has none.
    void SetError(const std::string& p_code);

    /// Bound to the buttons of the popup.
    void OnClick();
    void DisplayHelp();

private:
    BOOST_DESCRIBE_CLASS(ErrorDisplay, (Component), (m_title, m_text, m_helpButton, m_reboot, m_sendMessageButton, OnClick, DisplayHelp),
                         (), ())
};
