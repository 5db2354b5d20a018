/*
 * Words the offer to change camps and carries out the answer. Accepting publishes the recovery
 * event and then reboots the session; declining only marks the game service as checked, and
 * ThirdPartyChecker doesn't ask while that mark is set.
 */
#include "start/account/ChangeAccount.h"

#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "engine/ui/text/Text.h"
#include "net/StartEvents.h"
#include "session/Session.h"

using Quorvel::LanguageManager;

void ChangeAccount::SetAccountName(const std::string& p_name)
{
    constexpr const char* kStore = "Google Play";
    m_title->m_text = LanguageManager::GetStringForKey("switch.account.title", {{"[STORE]", kStore}});
    m_text->m_text = LanguageManager::GetStringForKey(
        "switch.account.text", {{"[PLAYER]", p_name}, {"[STORE]", kStore}, {"[IGN LOST]", Session::UserCurrent()->NickName()}});
}

void ChangeAccount::AccepteChange()
{
    NotificationSystem::Publish(RecoverGameServiceEvent());
    Session::Reboot(true, true, true);
}

void ChangeAccount::CancelChange()
{
    Session::UserCurrent()->SetGameServiceChecked(true);
}
