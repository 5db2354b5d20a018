/*
 * Puts a local test and two server requests before the popup. The first reply tells which outside
 * player the account is linked to, the second which account that player leads to. Only if this is
 * the present account does the popup open; each mismatch has its own error text.
 */
#include "start/account/OpenLinkDevicePopup.h"

#include "net/AuthenticationSystem.h"
#include "net/RequestManager.h"
#include "start/AutoLogout.h"
#include "start/account/LinkDeviceError.h"

using Quorvel::RequestManager;

void OpenLinkDevicePopup::Open()
{
    if (!AuthenticationSystem::IsAuthenticate())
        return ShowError(LinkDeviceErrorType::NoThirdParty);
    // IsAccountLinked returns silently on a failure and leaves the message to the TellFailure
    // wrapper.
    RequestManager::BatchEvent("third_party_authentication_get", {},
                               AutoLogout::TellFailure(WhileThere(*this, &OpenLinkDevicePopup::IsAccountLinked)));
    RequestManager::BatchSend();
}

void OpenLinkDevicePopup::IsAccountLinked(const Value& p_reply, bool p_success)
{
    if (!p_success)
        return;
    const Value& google = p_reply["google_user_id"];
    // One linked player is enough, so the error needs both ids to be empty.
    if (google.ToText().empty() && p_reply["apple_player_id"].ToText().empty())
        return ShowError(LinkDeviceErrorType::ThirdPartyNotYetLinked);
    // If there is no google_user_id, the account is linked through apple_player_id alone, and the
    // request carries an empty dictionary.
    RequestManager::BatchEvent("third_party_authentication_check",
                               google.IsNone() ? Value::NewDictionary() : Value::Of({{"google_user_id", google.ToText()}}),
                               AutoLogout::TellFailure(WhileThere(*this, &OpenLinkDevicePopup::IsAccountChecked)));
    RequestManager::BatchSend();
}

void OpenLinkDevicePopup::IsAccountChecked(const Value& p_reply, bool p_success)
{
    // After two taps, the first reply has opened the popup already, which hides this button.
    if (!p_success || !Owner().IsActive())
        return;
    const std::string id = p_reply["id"].ToText();
    // The empty id is tested separately, since it would match a UserID that is empty too.
    if (id.empty() || id != AuthenticationSystem::UserID())
        return ShowError(LinkDeviceErrorType::ThirdPartyBadLink);
    OpenPopup::Open();
}

void OpenLinkDevicePopup::ShowError(LinkDeviceErrorType p_type)
{
    switch (p_type)
    {
    case LinkDeviceErrorType::NoThirdParty:
        return LinkDeviceError::Show("mustAuthGP");
    case LinkDeviceErrorType::ThirdPartyNotYetLinked:
        return LinkDeviceError::Show("mustLinkGP");
    case LinkDeviceErrorType::ThirdPartyBadLink:
        return LinkDeviceError::Show("badLinkGP");
    }
}
