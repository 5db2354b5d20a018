#pragma once
// The popup in which a new player chooses a name. The server then creates the account, and the tutorial ends.
//
// Each request doubles the wait before the next one, to spare the server; an error popup resets it. Nothing is sent while a request of any
// such window is unanswered, or once an account was created. The back key doesn't close the window, because the tutorial can't go on
// without a name.
#include "engine/object/Component.h"
#include "net/ParseManager.h"

#include <memory>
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
    Ref<Text> m_userName; ///< shows the whole typed text; the name is read from here
    Ref<InputField> m_inputField;
    Ref<Graphic> m_placeholder;
    Ref<Button> m_validateButton;
    Ref<Text> m_validateText;
    Ref<SceneObject> m_spinner; ///< may be null
    int m_retryInterval = 1;    ///< seconds that the next attempt waits

    void OnEnable() override;
    void Start() override;
    void Update() override;
    void OnDisable() override;

    /// Bound to the button.
    void RequestCreateAccount();
    void CreateAccountHandler(const Value& p_reply, bool p_success);
    /// Locks the input and the button, and shows the spinner instead of the button's text; or undoes that.
    void EnableLoading(bool p_loading);

private:
    Routine _RequestCreateAccount();
    /// Locks the window while a request runs.
    void StartWaiting();
    std::string EnteredName() const;
    void Complete(const Value& p_reply);
    void HandleFailure(const Value& p_reply);

    static inline std::weak_ptr<const std::string> _nameOnItsWay; ///< the name in the running request, whose handler owns it
    bool _isWaiting = false;
    bool _isCreated = false;

    BOOST_DESCRIBE_CLASS(CreateAccount, (Component),
                         (m_userName, m_inputField, m_placeholder, m_validateButton, m_validateText, m_spinner, m_retryInterval,
                          RequestCreateAccount),
                         (), ())
};
