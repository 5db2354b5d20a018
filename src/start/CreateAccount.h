#pragma once
// The popup in which a new player chooses a name. The server's account is created with it, and the tutorial is done.
//
// Each press waits a moment before it asks the server, twice as long as the one before, until a failure was shown. While a
// request is unanswered, from whichever window, and once an account was created, nothing more is sent. The back key doesn't
// close the window: the tutorial can't go on without a name.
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
    Ref<Text> m_userName; ///< shows what is typed; the name is read from it, so it must hold all of it
    Ref<InputField> m_inputField;
    Ref<Graphic> m_placeholder;
    Ref<Button> m_validateButton;
    Ref<Text> m_validateText;
    Ref<SceneObject> m_spinner; ///< may be none
    int m_retryInterval = 1;    ///< seconds until the next request leaves

    void OnEnable() override;
    void Start() override;
    void Update() override;
    void OnDisable() override;

    /// Bound to the button.
    void RequestCreateAccount();
    void CreateAccountHandler(const Value& p_reply, bool p_success);
    /// Nothing can be changed or pressed while it is on.
    void EnableLoading(bool p_loading);

private:
    Routine _RequestCreateAccount();
    /// For the answer to the name on its way. The window is free again when that was given up without one.
    void StartWaiting();
    std::string EnteredName() const;
    void Complete(const Value& p_reply);
    void HandleFailure(const Value& p_reply);

    static inline std::weak_ptr<const std::string> _nameOnItsWay; ///< its request's handler holds it, until it is answered or given up
    bool _isWaiting = false;
    bool _isCreated = false;

    BOOST_DESCRIBE_CLASS(CreateAccount, (Component),
                         (m_userName, m_inputField, m_placeholder, m_validateButton, m_validateText, m_spinner, m_retryInterval,
                          RequestCreateAccount),
                         (), ())
};
