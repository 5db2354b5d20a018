#pragma once
// The player's account with the platform's game services: a login that works on every device of the player.
//
// Each request is answered exactly once, after the call has returned. There is no time-out: callers wait.
#include "engine/platform/OutsideService.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class GameServices : public OutsideService<GameServices>
{
public:
    static constexpr int kSuccess = 0;
    using SignInHandler = std::function<void(bool p_success)>;
    using CodeHandler = std::function<void(int p_status, const std::string& p_code)>;

    virtual ~GameServices() = default;

    virtual void Authenticate(SignInHandler p_handler) = 0;
    /// A code with which the game server can ask the platform, once, who the player is.
    virtual void GetServerAuthCode(CodeHandler p_handler) = 0;
    virtual std::string UserId() const = 0;

    static std::shared_ptr<GameServices> MakeOwn();
};

/// Stands in where the platform has no such account. The player is signed in, with an id made once for this installation. In the settings
/// file, "gameServicesUser" is another id, or empty for a player who refuses to sign in; a "gameServicesStatus" other than "0" makes
/// GetServerAuthCode fail with that status.
class LocalGameServices : public GameServices
{
public:
    std::string m_userId; ///< empty when not signed in
    int m_codeStatus = kSuccess;
    std::vector<std::string> m_codes; ///< returned first; later codes are made from the id, as the local server expects them

    LocalGameServices();
    void Authenticate(SignInHandler p_handler) override;
    void GetServerAuthCode(CodeHandler p_handler) override;
    std::string UserId() const override { return m_userId; }
};
