#pragma once
// Leads from the login scene to the camp, or to the tutorial for a player without an account. Every restart of the session begins here.
//
// The version check and the sign-in run side by side, if the server's address is already known. The next scene waits for both. Each is
// repeated after a failure that ErrorDisplay doesn't show. Most other failures open a popup that starts the session over.
#include "core/event/NotificationSystem.h"
#include "core/event/RebootEvent.h"
#include "engine/object/Component.h"
#include "net/RequestManager.h"

#include <memory>

class LoginMenu : public Component,
                  public Hears<LoginMenu, Quorvel::RequestServerUpdateEvent, RebootEvent>
{
public:
    std::shared_ptr<SceneObject> m_tutorial;
    std::shared_ptr<SceneObject> m_analyticsProduction; ///< template with the WebAnalyticsHost for the public server
    std::shared_ptr<SceneObject> m_analyticsStaging;    ///< the same for all other servers

    void Start() override;
    void OnDestroy() override;
    void HandleEvent(const Quorvel::RequestServerUpdateEvent&) { HandleServerEnvironmentUpdate(); }
    /// Another login scene is being loaded, so this one must not open the camp any more, not even in the same frame.
    void HandleEvent(const RebootEvent&) { StopAllRoutines(); }

    void HandleServerEnvironmentUpdate();
    void StartLoadCamp();

private:
    // --- The version check ---
    Routine CheckVersion(float p_delay);
    void CheckVersionHandler(const Value& p_reply, bool p_success);
    void InitAnalytics() const;

    // --- The sign-in: with the stored token, else the stored credentials, else the game-services account ---
    // A refused password is replaced only after a sign-in with the game-services account.
    void Authentication();
    void TryGamesAccount();
    void SessionRequestHandler(const Value& p_reply, bool p_success);
    void LoginHandler(const Value& p_reply, bool p_success);
    void CredentialsHandler(const Value& p_reply, bool p_success);
    void HandleLoginError(const Value& p_reply);
    void GameServiceConnectHandler(bool p_success);
    void GameServiceCheckAccountHandler(const Value& p_reply, bool p_success);

    // --- To the camp ---
    void GetUserGuild();
    void HandleGetGuild(const Value& p_reply, bool p_success);
    Routine LoadCamp();

    // --- To the tutorial ---
    Routine ContentRevision(float p_delay);
    void ContentRevisionHandler(const Value& p_reply, bool p_success);
    Routine LoadTutorial();
    void StartTutorial();

    static inline Ref<SceneObject> _tutorialGO; ///< outlives the login scene
    bool _versionUpToDate = false;
    bool _urlFound = false; ///< the server's address was known before the version check
    bool _signedIn = false;
    /// The refusal of the stored password, while the game-services account is tried. If that leads to no account, the player sees this
    /// refusal and keeps the credentials.
    Value _refusal;

    BOOST_DESCRIBE_CLASS(LoginMenu, (Component), (m_tutorial, m_analyticsProduction, m_analyticsStaging, StartLoadCamp), (), ())
};
