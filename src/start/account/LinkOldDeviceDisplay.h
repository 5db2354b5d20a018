#pragma once
// The old device's side of linking: shows the code that the player types on the new one, and for how long it is valid.
//
// The panel is visible while it has a code; Display requests one when there is none. Replies that come after the player has closed the
// popup change nothing.
#include "engine/object/Component.h"

#include <string>
#include <vector>

class InputField;
class Text;

class LinkOldDeviceDisplay : public Component
{
public:
    /// The kind of account with which the new device signs in.
    enum class TargetPlatform
    {
        GameCenter,
        GooglePlay,
        Vasko
    };

    Ref<InputField> m_oldDeviceInputField; ///< shows the code, so that it can be copied
    Ref<Text> m_expirationCodeText;
    Ref<SceneObject> m_loader; ///< beside the panel; may be absent

    void Update() override;

    void Display(TargetPlatform p_platform);
    /// Bound to the input. Restores the code, so that it can't be edited.
    void InputFieldValueChange();
    void ShowLoading(bool p_loading);
    /// The pieces of `p_size` bytes; an incomplete last one is dropped.
    static std::vector<std::string> Split(const std::string& p_text, std::size_t p_size);

    void GoogleAuthTokenRefreshed(bool p_success);
    void LaunchGetLinkCodeRequest();
    void LaunchGetLinkCodeRequestAsync(bool p_success, const Value& p_authData);
    void OnLinkCodeReceived(const Value& p_reply, bool p_success);

private:
    void TakeCode(const Value& p_reply);
    void ShowFailure(const Value& p_reply);
    void ClosePopup();
    void ShowTimeLeft();
    void Expire();

    static constexpr int kNoExpiration = -1;

    TargetPlatform _targetPlatform = TargetPlatform::GameCenter;
    std::string _oldDeviceLinkCode; ///< the code as it is shown; empty for none
    int _linkCodeExpiration = kNoExpiration;

    BOOST_DESCRIBE_CLASS(LinkOldDeviceDisplay, (Component), (m_oldDeviceInputField, m_expirationCodeText, m_loader, InputFieldValueChange),
                         (), ())
};
