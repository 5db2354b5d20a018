/*
 * Shows and changes settings that live elsewhere: each switch flips a global setting and then
 * calls UpdateDisplay, which reads everything again. A change of nickname takes several steps.
 * CanEditName only sets a flag on the input, Update acts on it, ConfirmChange asks the player,
 * EditName shows the new name and sends it, and EditNameHandler keeps it or puts the old one back.
 * Between the last two, _nickNameTemp and _loading hold the old name and the waiting overlay.
 */
#include "session/settings/GameSettings.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "core/language/LanguageManager.h"
#include "core/language/WithoutMarkup.h"
#include "core/pool/Prefabs.h"
#include "core/util/DeviceUtils.h"
#include "core/widget/OptionalParts.h"
#include "engine/audio/SoundEngine.h"
#include "engine/object/PlainText.h"
#include "engine/object/World.h"
#include "engine/platform/WebAnalytics.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "net/AuthenticationSystem.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "plan/video/ReplayKitSystem.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "services/SupportDeskManager.h"
#include "session/Session.h"
#include "start/ErrorDisplay.h"

using Quorvel::LanguageManager;
using Quorvel::WithoutMarkup;

namespace
{
// Counted with CountLetters in IsNewName: a name of two letters is refused, one of three passes.
constexpr int kShortestName = 3;
constexpr int kAbovePopups = 250;

std::string OnOrOff(bool p_isOn)
{
    return LanguageManager::GetStringForKey(p_isOn ? "common.on" : "common.off");
}

/// Whether the address leads to a page. A host that ends in ".example" is a placeholder.
bool IsPage(const std::string& p_address)
{
    const std::size_t start = p_address.find("://");
    return start != std::string::npos && !p_address.substr(0, p_address.find('/', start + 3)).ends_with(".example");
}

/// Publishes the change for the other screens that show the name.
void SetNickName(const std::string& p_name)
{
    Session::UserCurrent()->SetNickName(p_name);
    NotificationSystem::Publish(UserUpdateEvent());
}
} // namespace

void GameSettings::Awake()
{
    // Holds for as long as the component exists, even while it is disabled; OnDestroy ends it.
    SoundEngine::SetIgnoreFocus(true);
}

void GameSettings::OnEnable()
{
    UpdateDisplay();
}

void GameSettings::Start()
{
    WebAnalytics::LogScreen("Settings");
    UpdateDisplay();
    // With no handler bound, the input keeps its own onSelect.
    if (!m_inputField || onInputSelect.IsEmpty())
        return;
    m_inputField->onSelect = onInputSelect;
    m_inputField->m_parentGO = Owner();
}

void GameSettings::OnDestroy()
{
    SoundEngine::SetIgnoreFocus(false);
}

void GameSettings::UpdateDisplay()
{
    const User& user = *Session::UserCurrent();
    OptionalParts::Write(m_musicOnOff, OnOrOff(AudioGlobalEmitter::MusicEnabled()));
    OptionalParts::Write(m_soundsOnOff, OnOrOff(AudioGlobalEmitter::SoundsEnabled()));
    OptionalParts::Write(m_recordOnOff, OnOrOff(ReplayKitSystem::RecordEnabled()));
    OptionalParts::Show(m_recordOption, false);
    OptionalParts::Write(m_name, user.NickName());
    OptionalParts::Write(m_placeHolder, user.NickName());
    // White at about half opacity, as 128 / 255 is roughly 0.5.
    if (m_placeHolder && !user.CanEditNickName())
        m_placeHolder->m_color = {1, 1, 1, 128 / 255.0f};
    // Leaves the placeholder with the present name to be seen. Each redraw therefore drops what
    // was typed, so EnteredName must be read before UpdateDisplay runs.
    if (m_inputField)
        m_inputField->m_text.clear();
    // The test for an empty host comes first because an empty string is found in any address,
    // which would hide the part on every server.
    if (!m_betaHost.empty() && Quorvel::RequestManager::Url().find(m_betaHost) != std::string::npos)
        OptionalParts::Show(m_linkDevice, false);
    OptionalParts::Write(m_textLanguage, LanguageManager::GetStringForKey("lang." + LanguageManager::LanguageName()));
    OptionalParts::Show(m_clearKeychain, false);
    OptionalParts::Show(m_twitterButton, IsPage(m_twitterPage));
    OptionalParts::Show(m_facebookButton, IsPage(m_facebookPage));
}

// --- Switches and links ---

void GameSettings::SwitchMusic()
{
    AudioGlobalEmitter::SetMusicEnabled(!AudioGlobalEmitter::MusicEnabled());
    UpdateDisplay();
}

void GameSettings::SwitchSounds()
{
    AudioGlobalEmitter::SetSoundsEnabled(!AudioGlobalEmitter::SoundsEnabled());
    UpdateDisplay();
}

void GameSettings::SwitchRecord()
{
    ReplayKitSystem::SetRecordEnabled(!ReplayKitSystem::RecordEnabled());
    UpdateDisplay();
}

void GameSettings::DisplayHelp()
{
    WebAnalytics::LogScreen("Help");
    SupportDeskManager::ShowFAQ();
}

void GameSettings::OpenTwitter()
{
    Quorvel::Utils::OpenURL(m_twitterPage);
}

void GameSettings::OpenFacebook()
{
    Quorvel::Utils::OpenURL(m_facebookPage);
}

void GameSettings::ClearKeychain()
{
    AuthenticationSystem::SetUserID({});
    AuthenticationSystem::SetUserPassword({});
    Session::UserCurrent()->SaveLocal();
}

// --- The nickname ---

void GameSettings::Update()
{
    if (!m_inputField)
        return;
    // Closing goes before opening. If both flags are set, this frame closes the input and the
    // request to open waits for a later one.
    if (m_inputField->m_needsToDeselect)
    {
        EventSystem::Select(&Owner());
        m_inputField->m_needsToDeselect = false;
        m_inputField->Deactivate();
    }
    else if (m_inputField->m_needsToSelect)
    {
        m_inputField->Activate();
        m_inputField->m_needsToSelect = false;
    }
    // While the player is typing, the state of the input is left alone.
    if (m_inputField->IsEdited())
        return;
    // The next tap must reach the input and call its onSelect.
    m_inputField->m_interactable = true;
    m_inputField->m_disabled = false;
}

void GameSettings::CanEditName()
{
    const bool can = Session::UserCurrent()->CanEditNickName();
    // The input isn't opened or closed here; the flags leave that to Update.
    if (m_inputField && can)
        m_inputField->m_interactable = m_inputField->m_needsToSelect = true;
    else if (m_inputField)
        m_inputField->m_needsToDeselect = true;
    // Doesn't depend on the input, so the player gets the message even where the screen has none.
    if (!can)
        ErrorDisplay::DisplayPopupError(FailureCode::NameIsFinal, false, false);
}

std::string GameSettings::EnteredName() const
{
    // Without an input the name is empty, and IsNewName then refuses it as too short.
    return m_inputField ? PlainText(m_inputField->m_text) : "";
}

bool GameSettings::IsNewName(const std::string& p_name) const
{
    return p_name != Session::UserCurrent()->NickName() && CountLetters(p_name) >= kShortestName;
}

void GameSettings::ConfirmChange()
{
    const std::string name = EnteredName();
    if (!IsNewName(name) || !Session::UserCurrent()->CanEditNickName())
        return;
    const std::string question = LanguageManager::GetStringForKey(
        "Please confirm that you want to change your nickname, you can only do it once.", {{"[NAME]", WithoutMarkup(name)}});
    // The popup holds a share in this component, so the object still exists when the player
    // confirms.
    PopupInfoDisplay::DisplayConfirm("Confirm", question, [self = Share(*this)] { self->EditName(); });
}

void GameSettings::EditName()
{
    // Read and checked again, since the input may have changed while the popup was open.
    const std::string name = EnteredName();
    if (!IsNewName(name))
        return;
    // The overlay is optional; without it the request is sent all the same.
    if (const auto overlay = Prefabs::LoadingBattleResult())
    {
        _loading = Instantiate(*overlay);
        if (Canvas* const canvas = _loading->GetComponent<Canvas>())
            canvas->m_sortingOrder = kAbovePopups;
    }
    // The old name must be stored before SetNickName replaces it, or a refusal would restore the
    // new one.
    _nickNameTemp = Session::UserCurrent()->NickName();
    SetNickName(name);
    Session::EditName(
        FirstAnswer([self = Share(*this)](const Value& p_reply, bool p_success) { self->EditNameHandler(p_reply, p_success); }), name);
}

void GameSettings::EditNameHandler(const Value& p_reply, bool p_success)
{
    // Comes before the result is looked at, so the overlay goes away on success and on failure.
    if (_loading)
        Destroy(_loading.Get());
    if (p_success)
    {
        Session::UserCurrent()->SetCanEditNickName(false); // the server sends this only at the next sign-in
        // The user's data is updated even if the screen was destroyed meanwhile; only the redraw
        // needs a living screen.
        if (!IsDestroyed())
            UpdateDisplay();
        return;
    }
    // Publishes UserUpdateEvent a second time, so that other screens return to the old name too.
    // It has to precede UpdateDisplay, which reads the name from the user.
    SetNickName(_nickNameTemp);
    if (!IsDestroyed())
        UpdateDisplay();
    ErrorDisplay::DisplayPopupError(p_reply, false);
}
