#pragma once
// The popup in which a new player chooses a name. The server's account is created with it, and the tutorial is done.
//
// Each press waits a moment before it asks the server, twice as long as the one before, until a failure was shown. While a
// request is unanswered, and once an account was created, nothing more is sent.
#include "engine/object/Component.h"
#include "net/ParseManager.h"

#include <string>

class Button;
class Graphic;
class InputField;
class Text;

/// The player has an account now, and the tutorial is done.
struct CreateAccountEvent
{
};

class CreateAccount : public Component
{
public:
    Ref<Text> m_userName; ///< shows what is typed; the name is read from it, so it must hold all of it
    Ref<InputField> m_inputField;
    Ref<Graphic> m_placeholder;
    Ref<Button> m_validateButton;
    Ref<Text> m_validateText;
    Ref<SceneObject> m_spinner; ///< may be none
    int m_retryInterval = 1;    ///< seconds until the next request leaves

    void OnEnable() override;
    void Start() override;
    void OnDisable() override;

    /// Bound to the button.
    void RequestCreateAccount();
    void CreateAccountHandler(const Value& p_reply, bool p_success);
    /// Nothing can be changed or pressed while it is on.
    void EnableLoading(bool p_loading);

private:
    Routine _RequestCreateAccount();
    std::string EnteredName() const;
    void Complete(const Value& p_reply);
    void HandleFailure(const Value& p_reply);

    enum class Request
    {
        None,
        Sent,
        Succeeded
    };
    Request _request = Request::None;

    BOOST_DESCRIBE_CLASS(CreateAccount, (Component),
                         (m_userName, m_inputField, m_placeholder, m_validateButton, m_validateText, m_spinner, m_retryInterval,
                          RequestCreateAccount),
                         (), ())
};
