#pragma once
// The popup of a failed request, and the one place that knows the player's text for each of the server's error codes:
//
//     if (!ErrorDisplay::DisplayPopupError(p_reply, false))
//         ... // the code is one of those that pass silently: try again
//
// An error popup that is on top already is used again for the next error.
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

    /// The popup, to be filled; null when there is no template.
    static ErrorDisplay* ShowErrorPopup(BlurMode p_blur, bool p_lockCancel);
    /// A popup that starts the session over can't be cancelled.
    static ErrorDisplay* DisplayPopupError(int p_code, bool p_reboot, bool p_showHelp);
    /// For the failure that a request's handler was given. False when its code is a silent one: nothing is shown then.
    static bool DisplayPopupError(const Value& p_failure, bool p_reboot);

    void SetTitleString(const std::string& p_text);
    void SetErrorString(const std::string& p_text);
    /// The text of the code, else the common one.
    void SetError(const std::string& p_code);

    /// Bound to the buttons of the popup.
    void OnClick();
    void DisplayHelp();

private:
    BOOST_DESCRIBE_CLASS(ErrorDisplay, (Component), (m_title, m_text, m_helpButton, m_reboot, m_sendMessageButton, OnClick, DisplayHelp),
                         (), ())
};
