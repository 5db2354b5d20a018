/*
 * Runs a chain of callbacks from the typed code to the change of account. The input is first
 * checked: connect to the game service, fetch its auth data, send the code. A reply with a nick
 * leads to the question, and a yes fetches the auth data again and sends the link request. The
 * panel is hidden from the check on and comes back after a refusal or a failure.
 */
#include "start/account/LinkNewDeviceDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/util/Reading.h"
#include "core/widget/ButtonColorHelper.h"
#include "core/widget/OptionalParts.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "net/AuthenticationSystem.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/Session.h"
#include "start/ErrorDisplay.h"
#include "start/account/LinkDeviceConfirmPopup.h"
#include "start/account/LinkDeviceError.h"

using Quorvel::RequestManager;

void LinkNewDeviceDisplay::Display()
{
    Owner().SetActive(true);
    // The button has to match the text that is in the field already, before the player changes
    // anything.
    InputFieldValueChange();
}

void LinkNewDeviceDisplay::InputFieldValueChange()
{
    m_newDeviceButton->SetButtonEnabled(!m_newDeviceInputField->m_text.empty());
}

void LinkNewDeviceDisplay::ShowLoading(bool p_loading)
{
    OptionalParts::Show(m_loader, p_loading);
}

std::string LinkNewDeviceDisplay::TypedCode() const
{
    std::string code = m_newDeviceInputField ? m_newDeviceInputField->m_text : "";
    // The old device may show the code in blocks, so "ABCD EFGH" is sent as "ABCDEFGH".
    std::erase(code, ' ');
    return code;
}

Value LinkNewDeviceDisplay::CodeWith(const Value& p_authData) const
{
    Value body = Value::Of({{"link_code", TypedCode()}});
    if (p_authData.IsNone())
        return body;
    body.Set("auth_type", "google_account");
    body.Set("auth_data", p_authData);
    return body;
}

// --- Checking the code ---

void LinkNewDeviceDisplay::InputFieldValidation()
{
    // The callback holds a shared handle, so the object still exists when it runs, and
    // GoogleAuthTokenRefreshed can ask IsDestroyed.
    AuthenticationSystem::Instance()->GameServiceConnect(
        [self = Share(*this)](bool p_success) { self->GoogleAuthTokenRefreshed(p_success); }, AuthenticationSystem::kConnectTimeOut);
    ShowLoading(true);
}

void LinkNewDeviceDisplay::GoogleAuthTokenRefreshed(bool p_success)
{
    if (IsDestroyed())
        return;
    ShowLoading(false);
    if (p_success)
        LaunchCheckCodeRequest();
    else
        LinkDeviceError::Show("mustAuthGP");
}

void LinkNewDeviceDisplay::LaunchCheckCodeRequest()
{
    AuthenticationSystem::Instance()->GetGameServiceAuthData([self = Share(*this)](bool p_success, const Value& p_authData)
                                                             { self->LaunchCheckCodeRequestAsync(p_success, p_authData); });
}

void LinkNewDeviceDisplay::LaunchCheckCodeRequestAsync(bool p_success, const Value& p_authData)
{
    if (IsDestroyed())
        return;
    // If the auth data can't be fetched, the code is sent without it. OnLinkCodeChecked has no
    // IsDestroyed test of its own and relies on the WhileThere wrapper.
    RequestManager::BatchEvent("link_device_check_link_code", CodeWith(p_success ? p_authData : Value()),
                               WhileThere(*this, &LinkNewDeviceDisplay::OnLinkCodeChecked));
    RequestManager::BatchSend();
    // The panel stays hidden until OnLinkCodeChecked or a no in HandleConfirmation brings it back.
    // The loader lies beside the panel, so it can still be seen.
    Owner().SetActive(false);
    ShowLoading(true);
}

void LinkNewDeviceDisplay::OnLinkCodeChecked(const Value& p_reply, bool p_success)
{
    ShowLoading(false);
    // A success without a nick takes the error path below, because the question needs a name to
    // show.
    if (p_success && !p_reply["nick"].IsNone())
        return AskForConfirmation(p_reply["nick"].ToText());
    // A reply without a code gives an empty optional, which equals no FailureCode and so leads to
    // the general error.
    if (Reading::TryInteger(p_reply, "code") == FailureCode::OtherPlatform)
        LinkDeviceError::Show("badPtfGP");
    else
        ErrorDisplay::DisplayPopupError(p_reply, false);
    Owner().SetActive(true);
}

void LinkNewDeviceDisplay::AskForConfirmation(const std::string& p_nick)
{
    LinkDeviceConfirmPopup* const popup = LinkDeviceConfirmPopup::ShowPopup(BlurMode::Normal);
    // Without a popup nobody could answer, and the panel would stay hidden. This case therefore
    // counts as a no.
    if (!popup)
        return HandleConfirmation(false);
    popup->m_resultAction.push_back([self = Share(*this)](bool p_confirm) { self->HandleConfirmation(p_confirm); });
    popup->m_text->m_text = Quorvel::LanguageManager::GetStringForKey(
        "settings.linkdevice.confirm", {{"[IGN]", p_nick}, {"[IGN LOST]", Session::UserCurrent()->NickName()}});
}

// --- The change of accounts ---

void LinkNewDeviceDisplay::HandleConfirmation(bool p_confirm)
{
    if (!p_confirm)
    {
        if (!IsDestroyed())
            Owner().SetActive(true); // else the window would stay empty
        return;
    }
    // Nothing is kept from the check: the auth data is fetched anew, and CodeWith reads the input
    // field again.
    AuthenticationSystem::Instance()->GetGameServiceAuthData([self = Share(*this)](bool p_success, const Value& p_authData)
                                                             { self->HandleConfirmationAsync(p_success, p_authData); });
}

void LinkNewDeviceDisplay::HandleConfirmationAsync(bool p_success, const Value& p_authData)
{
    if (IsDestroyed())
        return;
    // This reply isn't wrapped in WhileThere, since the new credentials must be stored even if the
    // popup has gone by then. OnSwitchAccount therefore asks IsDestroyed before it uses the owner.
    RequestManager::BatchEvent("link_device_link", CodeWith(p_success ? p_authData : Value()),
                               [self = Share(*this)](const Value& p_reply, bool p_isLinked)
                               { self->OnSwitchAccount(p_reply, p_isLinked); });
    RequestManager::BatchSend();
    ShowLoading(true);
}

void LinkNewDeviceDisplay::OnSwitchAccount(const Value& p_reply, bool p_success)
{
    const std::string id = p_reply["id"].ToText(), password = p_reply["password"].ToText();
    ShowLoading(false);
    // Without id and password, the player would lose the present account.
    if (!p_success || id.empty() || password.empty())
    {
        ErrorDisplay::DisplayPopupError(p_reply, false);
        // The error is shown in either case; only the panel needs an owner that still exists.
        if (!IsDestroyed())
            Owner().SetActive(true);
        return;
    }
    Session::UserCurrent()->ForgetSeen();
    // The token and the credentials have a file each. The old token goes first, so that a crash in between can't mix the accounts.
    Session::UserCurrent()->CleanAuth(true, false);
    AuthenticationSystem::SetUserID(id);
    AuthenticationSystem::SetUserPassword(password);
    AuthenticationSystem::ClearGameServiceAuthData();
    Session::UserCurrent()->SetNickName(p_reply["nick"].ToText());
    // Saving comes after SetNickName, so that the new name is part of what is written, and before
    // the reboot.
    Session::UserCurrent()->SaveLocal();
    Session::Reboot(true, false, true);
}
