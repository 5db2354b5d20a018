#pragma once
// The road from the login scene to the camp, or to the tutorial for a player without an account. Every restart of the
// session comes here again.
//
// The version check and the sign-in run side by side; the next scene waits for both. Whatever the server asks to repeat is tried
// again without a limit, and what the player is told of ends in a popup that starts the session over.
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
    std::shared_ptr<SceneObject> m_analyticsProduction; ///< hosts of the web analytics, each with a WebAnalyticsHost
    std::shared_ptr<SceneObject> m_analyticsStaging;    ///< for every server but the public one

    void Start() override;
    void OnDestroy() override;
    void HandleEvent(const Quorvel::RequestServerUpdateEvent&) { HandleServerEnvironmentUpdate(); }
    /// Another login scene is on its way: this road must not reach the camp any more, not even in the same frame.
    void HandleEvent(const RebootEvent&) { StopAllRoutines(); }

    void HandleServerEnvironmentUpdate();
    void StartLoadCamp();

private:
    // --- The version check ---
    Routine CheckVersion(float p_delay);
    void CheckVersionHandler(const Value& p_reply, bool p_success);
    void InitAnalytics() const;

    // --- The sign-in: with the stored token, else the stored credentials, else the game-services account ---
    // A refused password is forgotten only once another way has led to a camp.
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
    bool _urlFound = false; ///< the server was known before the version check
    bool _signedIn = false;
    /// Of the stored password, while the games account is tried in its place. When that leads to no account, its handlers tell the
    /// player this, and he keeps his credentials.
    Value _refusal;

    BOOST_DESCRIBE_CLASS(LoginMenu, (Component), (m_tutorial, m_analyticsProduction, m_analyticsStaging, StartLoadCamp), (), ())
};
