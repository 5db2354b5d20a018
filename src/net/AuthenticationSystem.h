#pragma once
// The player's credentials, and the requests that sign in, create an account or link it to the platform's game-services account.
//
// Stands in the first scene and stays. Requests that may carry the game-services account first ask the platform for a fresh one-time code,
// and leave after its answer. Only one waits at a time: a newer one replaces it, and the handler of the older one is never called. The
// credentials and the sign-in state belong to the whole program and can be used without the component.
#include "core/event/NotificationSystem.h"
#include "core/event/RebootEvent.h"
#include "engine/object/Component.h"
#include "net/ParseManager.h"
#include "net/StartEvents.h"

#include <functional>
#include <string>
#include <vector>

class AuthenticationSystem : public Component,
                             public Hears<AuthenticationSystem, TutorialStartEvent, AppBackFromBackgroundEvent, RebootEvent>
{
public:
    using ConnectHandler = std::function<void(bool p_success)>;
    using AuthDataHandler = std::function<void(bool p_success, const Value& p_authData)>;
    using AuthTextHandler = std::function<void(bool p_success, const std::string& p_json)>;

    void Awake() override;
    void Update() override;
    void HandleEvent(const TutorialStartEvent& p_event);
    void HandleEvent(const AppBackFromBackgroundEvent& p_event);
    void HandleEvent(const RebootEvent&) { _pendingRequest = {}; } ///< the new session signs in itself

    /// Null when no scene contains the component.
    static AuthenticationSystem* Instance() { return _instance.Get(); }

    // --- Who the player is. Empty texts stand for none. ---
    static const std::string& UserID() { return _userID; }
    static void SetUserID(const std::string& p_id) { _userID = p_id; }
    static const std::string& UserPassword() { return _userPassword; }
    static void SetUserPassword(const std::string& p_password) { _userPassword = p_password; }
    static const std::string& VaskoTicket() { return _vaskoTicket; } ///< for the publisher's login
    static void SetVaskoTicket(const std::string& p_ticket) { _vaskoTicket = p_ticket; }
    static bool HasCredentials() { return !_userID.empty() && !_userPassword.empty(); }
    static bool HasToken();
    static bool HasGameServiceAuthData();
    static bool IsAuthenticate() { return _isAuthenticate; } ///< signed in to the game-services account, or with the publisher's login
    static void SetIsAuthenticate(bool p_signedIn) { _isAuthenticate = p_signedIn; }
    static std::string PlayerID(); ///< the player's id in the game-services account
    static void ClearGameServiceAuthData();
    /// Stores the publisher's ticket from a reply, which counts as a sign-in. False when the reply has none.
    static bool UpdateVaskoTicket(const Value& p_reply);

    // --- The game-services account ---
    static constexpr int kConnectTimeOut = 15; ///< seconds; passed to GameServiceConnect, which ignores it
    /// Signs in to the account and fetches a code; the handler learns whether both succeeded. Joins a sign-in that is under way.
    /// `p_timeOut` is ignored.
    void GameServiceConnect(ConnectHandler p_handler, int p_timeOut = 0);

    // --- Requests that first fetch a code ---
    void GameServiceCheckAccountRequest(RequestHandler p_handler);
    void GameServiceLinkAccountRequest(RequestHandler p_handler);
    void LoginRequest(RequestHandler p_handler, bool p_isThirdPartyLogin);
    void CreateAccountRequest(RequestHandler p_handler, const std::string& p_nickName, bool p_dev = false);
    void GetGameServiceAuthData(AuthDataHandler p_handler);
    void GetGameServiceAuthDataJSON(AuthTextHandler p_handler);

    // --- Requests that leave at once ---
    void SessionRequest(const RequestHandler& p_handler);
    void LoginRequestVasko(const RequestHandler& p_handler);
    /// Queues the sixteen requests that load the player's data. Their order matters.
    static void BatchAccountInfoRequests();

private:
    void SendWithCode(std::function<void()> p_request);
    void AskForCode();
    void GetServerAuthCodeHandler(int p_status, const std::string& p_code);
    void EndConnect(bool p_success);
    void LookForAccount();
    void GameServiceConnectHandler(bool p_success);
    static void GameServiceCheckAccountHandler(const Value& p_reply, bool p_success);

    void GameServiceCheckAccountRequestAsync(const RequestHandler& p_handler);
    void GameServiceLinkAccountRequestAsync(const RequestHandler& p_handler);
    void LoginRequestAsync(const RequestHandler& p_handler, bool p_isThirdPartyLogin);
    void CreateAccountRequestAsync(const RequestHandler& p_handler, const std::string& p_nickName);

    static inline Ref<AuthenticationSystem> _instance;
    static inline std::string _userID;
    static inline std::string _userPassword;
    static inline std::string _vaskoTicket;
    static inline bool _isAuthenticate = false;
    static inline Value _gameServiceAuthData; ///< the last code as {"auth_code": ...}, or empty

    std::vector<ConnectHandler> _accountInitializationDelegate; ///< called when the sign-in under way ends
    bool _isGameServiceConnecting = false;
    bool _getServerAuthCodeFinished = false; ///< true also when the platform refused the code
    std::function<void()> _pendingRequest;   ///< sent after the platform's reply

    BOOST_DESCRIBE_CLASS(AuthenticationSystem, (Component), (), (), ())
};
