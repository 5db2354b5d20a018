#pragma once
// The new device's side of linking: the player types the code of the old one, confirms the camp that was found, and the game starts over in
// it.
//
// Replies may come after the player has closed the popup. Once the server has linked the device, the game starts over all the same.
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
    /// The typed code without the blanks that the old device shows in it.
    std::string TypedCode() const;
    /// The data for the server: the code and, unless `p_authData` is None, this device's player of the game service.
    Value CodeWith(const Value& p_authData) const;
    void AskForConfirmation(const std::string& p_nick);

    BOOST_DESCRIBE_CLASS(LinkNewDeviceDisplay, (Component),
                         (m_newDeviceInputField, m_newDeviceButton, m_loader, InputFieldValueChange, InputFieldValidation), (), ())
};
