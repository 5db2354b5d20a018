/*
 * Signs the player in, creates and links accounts, and looks for an existing account while the
 * tutorial is played. Connecting to the game services collects handlers and ends in EndConnect; a
 * request that needs a code waits in _pendingRequest until GetServerAuthCodeHandler sets
 * _getServerAuthCodeFinished and Update runs it. Both paths go through AskForCode and leave the
 * code in _gameServiceAuthData. The requests themselves are queued with BatchEvent, and BatchSend
 * closes each batch.
 */
#include "net/AuthenticationSystem.h"

#include "army/Army.h"
#include "engine/object/Json.h"
#include "engine/platform/GameServices.h"
#include "net/RequestManager.h"
#include "session/Session.h"

#include <utility>

using Quorvel::RequestManager;

namespace
{
/// Tells the server, only once, which battle has no accepted result yet.
void AddGameId(Value& p_body)
{
    if (Session::GameId().empty())
        return;
    p_body.Set("game_id", Session::GameId());
    Session::SetGameId({});
}
} // namespace

void AuthenticationSystem::Awake()
{
    _instance = this;
    ClearGameServiceAuthData();
    NotificationSystem::Subscribe(this);
}

// Runs the waiting request also when no code could be fetched, so each request must cope with an
// empty _gameServiceAuthData.
void AuthenticationSystem::Update()
{
    // Cleared before the call, which may set the next request.
    if (_getServerAuthCodeFinished && _pendingRequest)
        std::exchange(_pendingRequest, {})();
}

// --- Who the player is ---

bool AuthenticationSystem::HasToken()
{
    return !RequestManager::Instance().Token().empty();
}

bool AuthenticationSystem::HasGameServiceAuthData()
{
    return _gameServiceAuthData.Has("player_id") || _gameServiceAuthData.Has("auth_code");
}

std::string AuthenticationSystem::PlayerID()
{
    return GameServices::Current().UserId();
}

void AuthenticationSystem::ClearGameServiceAuthData()
{
    _gameServiceAuthData = Value::NewDictionary();
}

// Looks in "extra" if that is a dictionary, otherwise in "user", never in both. Without a ticket,
// the old one and _isAuthenticate stay as they are.
bool AuthenticationSystem::UpdateVaskoTicket(const Value& p_reply)
{
    const Value& holder = p_reply["extra"].IsDictionary() ? p_reply["extra"] : p_reply["user"];
    const Value& ticket = holder["vasko_ticket"];
    if (!ticket.IsText())
        return false;
    _vaskoTicket = ticket.AsText();
    _isAuthenticate = true;
    return true;
}

// --- The game-services account ---

void AuthenticationSystem::GameServiceConnect(ConnectHandler p_handler, int)
{
    _accountInitializationDelegate.push_back(std::move(p_handler));
    // Only the first caller starts a connection; those that come before its end wait for the same
    // result. Two calls in a row give one Authenticate, then both handlers run in order.
    if (std::exchange(_isGameServiceConnecting, true))
        return;
    GameServices::Current().Authenticate(
        [self = Ref(this)](bool p_success)
        {
            if (self && p_success)
                self->AskForCode();
            else if (self)
                self->EndConnect(false);
        });
}

void AuthenticationSystem::AskForCode()
{
    GameServices::Current().GetServerAuthCode(
        [self = Ref(this)](int p_status, const std::string& p_code)
        {
            if (self)
                self->GetServerAuthCodeHandler(p_status, p_code);
        });
}

// Drops the old code first, so that a failure leaves none. The wait ends in either case: a login
// can then fall back to id and password, while a check or link reports failure.
void AuthenticationSystem::GetServerAuthCodeHandler(int p_status, const std::string& p_code)
{
    ClearGameServiceAuthData();
    _getServerAuthCodeFinished = true;
    const bool success = p_status == GameServices::kSuccess;
    if (success)
    {
        _gameServiceAuthData.Set("auth_code", p_code);
        Session::UserCurrent()->SaveLocal(false);
    }
    EndConnect(success);
}

// Resets the flag and empties the list before the handlers run, so that one of them can connect
// again.
void AuthenticationSystem::EndConnect(bool p_success)
{
    _isGameServiceConnecting = false;
    const std::vector<ConnectHandler> waiting = std::exchange(_accountInitializationDelegate, {});
    // The list is empty when the code was fetched just for a request; _isAuthenticate then keeps
    // its value.
    if (waiting.empty())
        return;
    _isAuthenticate = p_success;
    for (const ConnectHandler& handler : waiting)
        if (handler)
            handler(p_success);
}

// --- Requests that first fetch a code ---

void AuthenticationSystem::SendWithCode(std::function<void()> p_request)
{
    // There is one place for a waiting request: a second call before Update has run the first
    // replaces it.
    _pendingRequest = std::move(p_request);
    // Must come before AskForCode, or a reply that arrives within that call would be forgotten.
    _getServerAuthCodeFinished = false;
    AskForCode();
}

void AuthenticationSystem::GameServiceCheckAccountRequest(RequestHandler p_handler)
{
    SendWithCode([=, this] { GameServiceCheckAccountRequestAsync(p_handler); });
}

void AuthenticationSystem::GameServiceLinkAccountRequest(RequestHandler p_handler)
{
    SendWithCode([=, this] { GameServiceLinkAccountRequestAsync(p_handler); });
}

void AuthenticationSystem::LoginRequest(RequestHandler p_handler, bool p_isThirdPartyLogin)
{
    SendWithCode([=, this] { LoginRequestAsync(p_handler, p_isThirdPartyLogin); });
}

void AuthenticationSystem::CreateAccountRequest(RequestHandler p_handler, const std::string& p_nickName, bool)
{
    SendWithCode([=, this] { CreateAccountRequestAsync(p_handler, p_nickName); });
}

// Gives the handler true and the data, or false and an empty value. p_handler must be set, as it
// is called without a check.
void AuthenticationSystem::GetGameServiceAuthData(AuthDataHandler p_handler)
{
    SendWithCode([=] { p_handler(HasGameServiceAuthData(), HasGameServiceAuthData() ? _gameServiceAuthData : Value()); });
}

void AuthenticationSystem::GetGameServiceAuthDataJSON(AuthTextHandler p_handler)
{
    SendWithCode([=] { p_handler(HasGameServiceAuthData(), HasGameServiceAuthData() ? WriteJson(_gameServiceAuthData) : std::string()); });
}

// Without a code the handler gets an empty reply and false at once, and nothing is sent.
void AuthenticationSystem::GameServiceCheckAccountRequestAsync(const RequestHandler& p_handler)
{
    const Value& code = _gameServiceAuthData["auth_code"];
    if (code.IsNone())
    {
        if (p_handler)
            p_handler({}, false);
        return;
    }
    RequestManager::BatchEvent("third_party_authentication_check", Value::Of({{"google_auth_code", code}}), p_handler);
    RequestManager::BatchSend();
}

void AuthenticationSystem::GameServiceLinkAccountRequestAsync(const RequestHandler& p_handler)
{
    if (!HasGameServiceAuthData())
    {
        if (p_handler)
            p_handler({}, false);
        return;
    }
    RequestManager::BatchEvent("third_party_authentication_connect",
                               Value::Of({{"auth_type", "google_account"}, {"auth_data", _gameServiceAuthData}}), p_handler);
    RequestManager::BatchSend();
}

void AuthenticationSystem::LoginRequestAsync(const RequestHandler& p_handler, bool p_isThirdPartyLogin)
{
    Session::ClearReplays();
    // A third-party login without a code falls back to id and password.
    Value body = p_isThirdPartyLogin && HasGameServiceAuthData()
                     ? Value::Of({{"auth_type", "google_account"}, {"auth_data", _gameServiceAuthData}})
                     : Value::Of({{"auth_type", "credentials"}, {"auth_data", Value::Of({{"id", _userID}, {"password", _userPassword}})}});
    AddGameId(body);
    RequestManager::BatchEvent("login", body, p_handler);
    BatchAccountInfoRequests();
    RequestManager::BatchSend();
}

void AuthenticationSystem::CreateAccountRequestAsync(const RequestHandler& p_handler, const std::string& p_nickName)
{
    Value body = Value::Of({{"nick", p_nickName}});
    // Without a code the new account is anonymous, and auth_data is left out.
    body.Set("auth_type", HasGameServiceAuthData() ? "google_account" : "anonymous");
    if (HasGameServiceAuthData())
        body.Set("auth_data", _gameServiceAuthData);
    RequestManager::BatchEvent("user_create", body, p_handler);
    RequestManager::BatchEvent("army_update", Session::UserCurrent()->ActiveArmy()->JSON(false, 0, false));
    for (const char* const request : {"user_zerkavons_get", "world_map_get", "mission_status"})
        RequestManager::BatchEvent(request);
    RequestManager::BatchSend();
}

// --- Requests that leave at once ---

void AuthenticationSystem::SessionRequest(const RequestHandler& p_handler)
{
    Session::ClearReplays();
    // Unlike a login, this names no account: the body holds at most the game id.
    Value body = Value::NewDictionary();
    AddGameId(body);
    RequestManager::BatchEvent("session_get", body, p_handler);
    BatchAccountInfoRequests();
    RequestManager::BatchSend();
}

// Needs a ticket from UpdateVaskoTicket. It fetches no code, so it doesn't wait for Update.
void AuthenticationSystem::LoginRequestVasko(const RequestHandler& p_handler)
{
    RequestManager::BatchEvent("login", Value::Of({{"auth_type", "vasko_account"}, {"auth_data", Value::Of({{"ticket", _vaskoTicket}})}}),
                               p_handler);
    BatchAccountInfoRequests();
    RequestManager::BatchSend();
}

// Only queues: the caller puts its sign-in request before these and calls BatchSend after them.
void AuthenticationSystem::BatchAccountInfoRequests()
{
    for (const char* const request : {"heroes_get", "troops_get", "camps_get", "mines_get", "storages_get", "army_get",
                                      "user_zerkavons_get", "world_map_refresh", "world_map_get", "mission_status", "league_status",
                                      "world_ranking_status", "user_money_get", "league_get", "replays_get", "event_log_get"})
        RequestManager::BatchEvent(request);
}

// --- A player in the tutorial who has an account already is brought back to it ---

void AuthenticationSystem::HandleEvent(const TutorialStartEvent&)
{
    const User& user = *Session::UserCurrent();
    if (user.LoginState() == LoginStatus::NotLogged && !user.IsTutorialDone())
        LookForAccount();
}

// While the tutorial's state is Undefined nothing is done here; its start is handled by
// TutorialStartEvent. A return that comes with a reboot is passed over too.
void AuthenticationSystem::HandleEvent(const AppBackFromBackgroundEvent& p_event)
{
    const User& user = *Session::UserCurrent();
    if (!p_event.m_reboot && user.LoginState() == LoginStatus::NotLogged && user.TutoState() != TutorialState::Undefined &&
        !user.IsTutorialDone())
        LookForAccount();
}

// Connects first, then asks the server about the account, and reboots if there is one. The check
// fetches a new code through SendWithCode, although connecting has already got one.
void AuthenticationSystem::LookForAccount()
{
    GameServiceConnect([this](bool p_success) { GameServiceConnectHandler(p_success); });
}

void AuthenticationSystem::GameServiceConnectHandler(bool p_success)
{
    if (p_success && _isAuthenticate)
        GameServiceCheckAccountRequest(&GameServiceCheckAccountHandler);
}

void AuthenticationSystem::GameServiceCheckAccountHandler(const Value& p_reply, bool p_success)
{
    // Only a successful reply with an id leads to a reboot; after others the tutorial simply goes
    // on.
    if (p_success && p_reply.Has("id"))
        Session::Reboot(false, false, false);
}
