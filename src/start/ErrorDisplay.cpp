/*
 * Turns a failure into a popup: the code is read from the reply, some codes are left to the
 * sender, and for the others the error popup on top is reused or a new one is created from the
 * template. The texts come from a key built from the code, with a fallback when the language has
 * none. What the button does follows from the fields of the popup, and the back key takes the same
 * path.
 */
#include "start/ErrorDisplay.h"

#include "core/event/SendNotification.h"
#include "core/language/LanguageManager.h"
#include "core/pool/Prefabs.h"
#include "core/util/Reading.h"
#include "core/widget/OptionalParts.h"
#include "engine/platform/WebAnalytics.h"
#include "engine/ui/text/Text.h"
#include "net/FailureCode.h"
#include "presentation/popup/PopupSystem.h"
#include "services/SupportDeskManager.h"
#include "session/Session.h"

using Quorvel::LanguageManager;

namespace
{
constexpr int kNoCode = -1;

/// Whether the error opens no popup here: the request's sender may try again.
bool IsSilent(int p_code)
{
    return p_code == FailureCode::NotSignedIn || p_code == FailureCode::TimeOut || p_code == FailureCode::TryAgain ||
           p_code == FailureCode::TryAgainLater;
}
} // namespace

void ErrorDisplay::Start()
{
    NotificationSystem::Subscribe(this);
}

void ErrorDisplay::HandleEvent(const BackButtonEvent& p_event)
{
    if (p_event.Take())
        OnClick();
}

ErrorDisplay* ErrorDisplay::ShowErrorPopup(BlurMode p_blur, bool p_lockCancel)
{
    // Only the topmost popup is looked at; an error popup under another one isn't reused.
    SceneObject* popup = PopupSystem::LastPopup();
    ErrorDisplay* const open = popup ? popup->GetComponent<ErrorDisplay>() : nullptr;
    if (!open)
    {
        popup = PopupSystem::CreateAndShowPopup(Prefabs::PopupRequestError(), p_blur, p_lockCancel, false);
        return popup ? popup->GetComponent<ErrorDisplay>() : nullptr;
    }
    // With the old lock the back key could close a popup that must start the session over now.
    if (Popup* const window = popup->GetComponent<Popup>())
        window->m_disableCancel = p_lockCancel;
    // A reused popup may still show the title and the help button of its last error.
    open->SetTitleString(LanguageManager::GetStringForKey("requesterror.title"));
    OptionalParts::Show(open->m_helpButton, false);
    return open;
}

ErrorDisplay* ErrorDisplay::DisplayPopupError(int p_code, bool p_reboot, bool p_showHelp)
{
    ErrorDisplay* const display = ShowErrorPopup(BlurMode::NoBlur, p_reboot);
    if (!display)
        return nullptr;
    const std::string code = std::to_string(p_code);
    const std::string key = FailureCode::TextKey(code);
    display->SetErrorString(LanguageManager::HasStringForKey(key) ? LanguageManager::GetStringForKey(key) : "Unknown error " + code);
    // The usual title from ShowErrorPopup stays unless the code has its own.
    if (LanguageManager::HasStringForKey(key + ".title"))
        display->SetTitleString(LanguageManager::GetStringForKey(key + ".title"));
    display->m_reboot = p_reboot;
    OptionalParts::Show(display->m_helpButton, p_showHelp);
    return display;
}

bool ErrorDisplay::DisplayPopupError(const Value& p_failure, bool p_reboot)
{
    // A reply without a readable code goes on as -1; if the language has no text for that, the
    // popup says "Unknown error -1".
    const int code = Reading::TryInteger(p_failure, "code").value_or(kNoCode);
    if (IsSilent(code))
        return false;
    // Help is offered just for a closed account.
    DisplayPopupError(code, p_reboot, code == FailureCode::AccountClosed);
    return true;
}

void ErrorDisplay::SetTitleString(const std::string& p_text)
{
    if (m_title)
        m_title->m_text = p_text;
}

void ErrorDisplay::SetErrorString(const std::string& p_text)
{
    if (m_text)
        m_text->m_text = p_text;
}

void ErrorDisplay::SetError(const std::string& p_code)
{
    // Unlike DisplayPopupError, this falls back to the common text, which doesn't add the code.
    const std::string key = FailureCode::TextKey(p_code);
    SetErrorString(LanguageManager::GetStringForKey(LanguageManager::HasStringForKey(key) ? key : FailureCode::TextKey("common")));
}

void ErrorDisplay::OnClick()
{
    // The order matters: with a send button, m_reboot has no effect.
    if (m_sendMessageButton)
        m_sendMessageButton->Send();
    else if (m_reboot)
        Session::Reboot(true, false, false);
    else if (Popup* const popup = GetComponent<Popup>())
        popup->ForceClose(); // the popup may be locked for everything but this button
}

void ErrorDisplay::DisplayHelp()
{
    WebAnalytics::LogScreen("Help");
    SupportDeskManager::ShowFAQ();
}
