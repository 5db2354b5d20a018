#pragma once
// The settings screen: music and sounds, the nickname, and links to other pages.
//
// The nickname can be changed once. The new one is shown at once and taken back if the server refuses it; the reply may come after the
// screen was closed. Any part of the screen may be absent.
#include "core/widget/CustomInputField.h"
#include "engine/object/Component.h"
#include "engine/object/Value.h"

#include <string>

class Text;

class GameSettings : public Component
{
public:
    Ref<Text> m_musicOnOff, m_soundsOnOff, m_recordOnOff;
    Ref<SceneObject> m_recordOption; ///< for filming battles; always hidden
    Ref<Text> m_name;
    Ref<Text> m_placeHolder; ///< the nickname again, in the empty input; pale once it is final
    Ref<CustomInputField> m_inputField;
    CustomInputFieldSelectEvent onInputSelect; ///< called when the player opens the input
    Ref<SceneObject> m_linkDevice;
    Ref<Text> m_textLanguage;
    Ref<SceneObject> m_clearKeychain; ///< always hidden

    Ref<SceneObject> m_twitterButton, m_facebookButton; ///< hidden until their page has a real address
    std::string m_twitterPage, m_facebookPage;
    std::string m_betaHost; ///< on this server devices can't be linked

    void Awake() override;
    void OnEnable() override;
    void Start() override;
    /// Opens or closes m_inputField when it asks for that, and prepares it for the next tap.
    void Update() override;
    void OnDestroy() override;

    void UpdateDisplay();

    // --- Bound to the buttons ---
    void SwitchMusic();
    void SwitchSounds();
    void SwitchRecord();
    void DisplayHelp();
    void OpenTwitter();
    void OpenFacebook();
    /// Forgets the account's credentials on this device.
    void ClearKeychain();

    // --- The nickname ---
    /// Opens the input, or says that the name is final.
    void CanEditName();
    /// Asks for confirmation before EditName. Does nothing unless the entered name is new, long enough and may be changed.
    void ConfirmChange();
    void EditName();
    void EditNameHandler(const Value& p_reply, bool p_success);

private:
    std::string EnteredName() const;
    /// Whether the name differs from the present one and is long enough.
    bool IsNewName(const std::string& p_name) const;

    std::string _nickNameTemp; ///< the old name, restored when the change fails
    Ref<SceneObject> _loading;

    BOOST_DESCRIBE_CLASS(GameSettings, (Component),
                         (m_musicOnOff, m_soundsOnOff, m_recordOnOff, m_recordOption, m_name, m_placeHolder, m_inputField, onInputSelect,
                          m_linkDevice, m_textLanguage, m_clearKeychain, m_twitterButton, m_facebookButton, m_twitterPage, m_facebookPage,
                          m_betaHost, UpdateDisplay, SwitchMusic, SwitchSounds, SwitchRecord, DisplayHelp, OpenTwitter, OpenFacebook,
                          ClearKeychain, CanEditName, ConfirmChange, EditName),
                         (), ())
};
