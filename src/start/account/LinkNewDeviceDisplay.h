#pragma once
// The new device's side of linking: the player types the code of the old one, confirms the camp that was found, and the game
// starts over in it.
//
// Answers may come after the player has closed the popup. Once the server has linked the device, the game starts over all the same.
#include "engine/object/Component.h"

#include <string>

class ButtonColorHelper;
class InputField;

class LinkNewDeviceDisplay : public Component
{
public:
    Ref<InputField> m_newDeviceInputField;
    Ref<ButtonColorHelper> m_newDeviceButton; ///< sends the code
    Ref<SceneObject> m_loader;                ///< beside the panel; may be absent

    void Display();
    void InputFieldValueChange();
    void InputFieldValidation();
    void ShowLoading(bool p_loading);

    void GoogleAuthTokenRefreshed(bool p_success);
    void LaunchCheckCodeRequest();
    void LaunchCheckCodeRequestAsync(bool p_success, const Value& p_authData);
    void OnLinkCodeChecked(const Value& p_reply, bool p_success);
    void HandleConfirmation(bool p_confirm);
    void HandleConfirmationAsync(bool p_success, const Value& p_authData);
    void OnSwitchAccount(const Value& p_reply, bool p_success);

private:
    /// As the server knows it: the old device shows it in groups.
    std::string TypedCode() const;
    /// What the server is asked: the code, and who plays on this device for the game services; none for nobody.
    Value CodeWith(const Value& p_authData) const;
    void AskForConfirmation(const std::string& p_nick);

    BOOST_DESCRIBE_CLASS(LinkNewDeviceDisplay, (Component),
                         (m_newDeviceInputField, m_newDeviceButton, m_loader, InputFieldValueChange, InputFieldValidation), (), ())
};
