/*
 * Requests the news in the user's language. Start launches a routine that subscribes to the events
 * only once PathManager is ready; after that, each event it hears leads to UpdateNews, which
 * decides whether a request is due.
 */
#include "world/news/NewsManager.h"

#include "core/language/LanguageManager.h"
#include "core/storage/PathManager.h"
#include "net/RequestManager.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <boost/algorithm/string/case_conv.hpp>

using Quorvel::RequestManager;

void NewsManager::Start()
{
    StartRoutine(Initialize());
}

Routine NewsManager::Initialize()
{
    while (!PathManager::IsInitialized())
        co_await NextFrame();
    NotificationSystem::Subscribe(this);
}

void NewsManager::UpdateNews()
{
    const User& user = *Session::UserCurrent();
    // The state of the tutorial may be known from a file before the sign-in.
    if (!user.IsTutorialDone() || user.LoginState() != LoginStatus::IsLogged)
        return;
    // The server gets the name in lower case, so "English" is sent as "english".
    const std::string language = boost::algorithm::to_lower_copy(Quorvel::LanguageManager::LanguageName());
    RequestManager::BatchEvent("news", Value::Of({{"language", language}}));
    RequestManager::BatchSend();
}
