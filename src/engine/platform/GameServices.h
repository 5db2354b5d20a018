#pragma once
// The player's account with the platform's game services: a login that works on every device of the player.
//
// Every call is answered exactly once, in a later frame, by ServiceCalls::Deliver. There is no time-out: callers wait.
#include <functional>
#include <memory>
#include <string>
#include <vector>

class GameServices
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

    static GameServices& Current();
    static void Use(std::shared_ptr<GameServices> p_services); ///< null: the device's own again
};

/// Stands in where the platform has no such account. The player is signed in, with an id made for this installation,
/// unless the settings file says otherwise: "gameServicesUser" names another id, an empty one stands for a refused
/// sign-in; "gameServicesStatus" refuses the codes.
class LocalGameServices : public GameServices
{
public:
    bool m_signedIn = true;
    std::string m_userId;
    int m_codeStatus = kSuccess;      ///< any other refuses the codes
    std::vector<std::string> m_codes; ///< to be given next; then made from the user's id

    LocalGameServices();
    void Authenticate(SignInHandler p_handler) override;
    void GetServerAuthCode(CodeHandler p_handler) override;
    std::string UserId() const override { return m_userId; }

private:
    int _codeCount = 0;
};
