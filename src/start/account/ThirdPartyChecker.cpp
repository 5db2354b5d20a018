/*
 * Compares the account behind the game service with the present one, at the start and after each
 * return from the background without a reboot. The user's GameServiceChecked mark prevents
 * repeated checks: it is set when the accounts agree, when none is found or when an attempt to
 * connect has ended. If the accounts differ, the player is offered the change.
 */
#include "start/account/ThirdPartyChecker.h"

#include "engine/content/Assets.h"
#include "engine/object/SceneObject.h"
#include "net/AuthenticationSystem.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "start/account/ChangeAccount.h"

void ThirdPartyChecker::Start()
{
    NotificationSystem::Subscribe(this);
    CheckThirdPartyConnection();
}

void ThirdPartyChecker::HandleEvent(const AppBackFromBackgroundEvent& p_event)
{
    if (p_event.m_reboot)
        return; // the next camp checks the account
    // A mark from before the pause would make the check return at once.
    Session::UserCurrent()->SetGameServiceChecked(false);
    CheckThirdPartyConnection();
}

void ThirdPartyChecker::CheckThirdPartyConnection()
{
    const User& user = *Session::UserCurrent();
    AuthenticationSystem* const system = AuthenticationSystem::Instance();
    if (!system || !user.IsTutorialDone() || user.GameServiceChecked())
        return;
    if (AuthenticationSystem::IsAuthenticate())
        system->GameServiceCheckAccountRequest(WhileThere(*this, &ThirdPartyChecker::GameServiceCheckAccountHandler));
    else
        system->GameServiceConnect(
            [self = Ref(this)](bool p_success)
            {
                // The component may be gone before the attempt to connect ends.
                if (self)
                    self->GameServiceConnectionHandler(p_success);
            },
            AuthenticationSystem::kConnectTimeOut);
}

void ThirdPartyChecker::GameServiceConnectionHandler(bool p_success)
{
    // The check has to begin before the mark is set below, or it would return without sending its
    // request.
    if (p_success)
        CheckThirdPartyConnection();
    Session::UserCurrent()->SetGameServiceChecked(true);
}

void ThirdPartyChecker::GameServiceCheckAccountHandler(const Value& p_reply, bool p_success)
{
    // A failure shows nothing and leaves the mark as it is.
    if (!p_success)
        return;
    const std::string id = p_reply["id"].ToText();
    if (id.empty() || id == AuthenticationSystem::UserID())
    {
        Session::UserCurrent()->SetGameServiceChecked(true);
        // No account belongs to this player of the game service yet, so the present one is linked.
        if (id.empty())
            AuthenticationSystem::Instance()->GameServiceLinkAccountRequest({});
        return;
    }
    if (PopupSystem::PopupInStack("popup_change_account"))
        return; // still open since an earlier check
    SceneObject* const popup = PopupSystem::CreatePopup(Assets::LoadTemplate("UIPopupChangeAccount"));
    // The text is filled in before ShowPopup, so that the popup doesn't appear without the name.
    if (popup && p_reply.Has("nick"))
        popup->GetComponent<ChangeAccount>()->SetAccountName(p_reply["nick"].ToText());
    PopupSystem::ShowPopup(popup, BlurMode::Normal, false, false);
}
