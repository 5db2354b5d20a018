/*
 * Waits for the tutorial's start event, marks the tutorial as done and asks the server for an
 * anonymous account with the stored nickname; success reboots the session, failure logs an error.
 */
#include "app/NewPlayer.h"

#include "engine/platform/Log.h"
#include "net/RequestManager.h"
#include "session/Session.h"

using Quorvel::RequestManager;

std::shared_ptr<NewPlayer> NewPlayer::Create(const std::string& p_nickName)
{
    auto player = std::make_shared<NewPlayer>();
    player->_nickName = p_nickName;
    NotificationSystem::Subscribe(player.get());
    return player;
}

void NewPlayer::HandleEvent(const TutorialStartEvent&)
{
    Session::UserCurrent()->SetTutoState(TutorialState::Done); // skips the tutorial
    // Copies the nickname, so handling the reply doesn't depend on this object.
    const auto handler = [nickName = _nickName](const Value&, bool p_success)
    {
        if (p_success)
            Session::Reboot(false, false, false); // the login scene signs in to the new account
        else
            Log::Error("The server makes no account for \"{}\"", nickName);
    };
    RequestManager::BatchEvent("user_create", Value::Of({{"nick", _nickName}, {"auth_type", "anonymous"}}), handler);
    RequestManager::BatchSend();
}
