/*
 * Gets a link code from the server and shows it with the time that is left. Display either shows
 * the code it has or starts a chain of callbacks: connect to the game service, fetch its auth
 * data, request the code. The reply stores the code and calls Display again, which now finds it.
 * From then on Update writes the remaining time, and at the end Expire drops the code and closes
 * the popup.
 */
#include "start/account/LinkOldDeviceDisplay.h"

#include "base/view/TimerDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "net/AuthenticationSystem.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "start/ErrorDisplay.h"
#include "start/account/LinkDeviceError.h"

#include <fmt/ranges.h>

using Quorvel::RequestManager;

namespace
{
constexpr std::size_t kGroup = 4;

// The platform's name in the request, and the end of the text key for the error that the account
// is linked already.
struct TargetNames
{
    const char* m_wire;
    const char* m_linkedError;
};
TargetNames NamesOf(LinkOldDeviceDisplay::TargetPlatform p_platform)
{
    switch (p_platform)
    {
    case LinkOldDeviceDisplay::TargetPlatform::GameCenter:
        return {"apple_game_center", "linkedGC"};
    case LinkOldDeviceDisplay::TargetPlatform::GooglePlay:
        return {"google_account", "linkedGP"};
    case LinkOldDeviceDisplay::TargetPlatform::Vasko:
        return {"vasko_account", "linkedVasko"};
    }
    // Reached only by a value outside the enum. The switch has no default, so a compiler can warn
    // when a new platform lacks its case.
    return {"", "linked"};
}
} // namespace

void LinkOldDeviceDisplay::Display(TargetPlatform p_platform)
{
    // Stored because the request goes out only after two callbacks, and because ShowFailure picks
    // its text by the platform.
    _targetPlatform = p_platform;
    Owner().SetActive(!_oldDeviceLinkCode.empty());
    if (!_oldDeviceLinkCode.empty())
        return InputFieldValueChange();
    // The loader is switched on before the call, so that a callback that comes at once can still
    // switch it off.
    ShowLoading(true);
    AuthenticationSystem::Instance()->GameServiceConnect(
        [self = Share(*this)](bool p_success) { self->GoogleAuthTokenRefreshed(p_success); }, AuthenticationSystem::kConnectTimeOut);
}

void LinkOldDeviceDisplay::InputFieldValueChange()
{
    if (!_oldDeviceLinkCode.empty())
        m_oldDeviceInputField->SetText(_oldDeviceLinkCode);
}

void LinkOldDeviceDisplay::ShowLoading(bool p_loading)
{
    OptionalParts::Show(m_loader, p_loading);
}

std::vector<std::string> LinkOldDeviceDisplay::Split(const std::string& p_text, std::size_t p_size)
{
    std::vector<std::string> pieces;
    // With a size of 4, a text of 8 bytes gives the pieces at 0 and 4, while one of 10 bytes loses
    // its last 2. The size must be above 0, or the loop would not advance.
    for (std::size_t at = 0; at + p_size <= p_text.size(); at += p_size)
        pieces.push_back(p_text.substr(at, p_size));
    return pieces;
}

// --- Asking for a code ---

void LinkOldDeviceDisplay::GoogleAuthTokenRefreshed(bool p_success)
{
    if (IsDestroyed())
        return;
    ShowLoading(false);
    if (p_success)
        return LaunchGetLinkCodeRequest();
    ClosePopup(); // it is still empty
    LinkDeviceError::Show("mustAuthGP");
}

void LinkOldDeviceDisplay::LaunchGetLinkCodeRequest()
{
    AuthenticationSystem::Instance()->GetGameServiceAuthData([self = Share(*this)](bool p_success, const Value& p_authData)
                                                             { self->LaunchGetLinkCodeRequestAsync(p_success, p_authData); });
}

void LinkOldDeviceDisplay::LaunchGetLinkCodeRequestAsync(bool p_success, const Value& p_authData)
{
    if (IsDestroyed())
        return;
    // If the auth data can't be fetched, the request still goes out, with an empty value for it,
    // and the reply decides what the player sees.
    RequestManager::BatchEvent("link_device_link_code",
                               Value::Of({{"target_platform", NamesOf(_targetPlatform).m_wire},
                                          {"auth_type", "google_account"},
                                          {"auth_data", p_success ? p_authData : Value()}}),
                               WhileThere(*this, &LinkOldDeviceDisplay::OnLinkCodeReceived));
    RequestManager::BatchSend();
    ShowLoading(true);
}

void LinkOldDeviceDisplay::OnLinkCodeReceived(const Value& p_reply, bool p_success)
{
    // Without a code, Display would request another one, again and again.
    if (p_success && !p_reply["link_code"].ToText().empty())
    {
        TakeCode(p_reply);
        // This time Display finds the code, so it activates the panel and fills the input instead
        // of sending a request.
        Display(_targetPlatform);
    }
    else
    {
        ClosePopup();
        ShowFailure(p_reply);
    }
    // Serves both branches, as Display doesn't switch the loader on again once there is a code.
    ShowLoading(false);
}

void LinkOldDeviceDisplay::TakeCode(const Value& p_reply)
{
    _oldDeviceLinkCode = p_reply["link_code"].ToText();
    // "ABCDEFGH" becomes "ABCD EFGH". A code whose length is no multiple of four stays as it came,
    // because Split would cut off its end.
    if (_oldDeviceLinkCode.size() % kGroup == 0)
        _oldDeviceLinkCode = fmt::format("{}", fmt::join(Split(_oldDeviceLinkCode, kGroup), " "));
    // A reply without a time leaves the value as it is. At kNoExpiration the code is shown without
    // a countdown and Update never expires it.
    _linkCodeExpiration = Reading::TryInteger(p_reply, "link_code_expire_at").value_or(_linkCodeExpiration);
}

void LinkOldDeviceDisplay::ShowFailure(const Value& p_reply)
{
    const std::optional<int> code = Reading::TryInteger(p_reply, "code");
    // The text names the chosen platform: for GameCenter the key ends in "linkedGC".
    if (code == FailureCode::LinkedAlready)
        LinkDeviceError::Show(NamesOf(_targetPlatform).m_linkedError);
    else if (code == FailureCode::LinkedToAnother)
        LinkDeviceError::Show("linkedOtherGP");
    else
        ErrorDisplay::DisplayPopupError(p_reply, false);
}

/// Closes the popup of this panel, even when another popup covers it.
void LinkOldDeviceDisplay::ClosePopup()
{
    // The owner is only a panel within the popup, so the search goes up through its parents. If
    // there is no Popup above, nothing is closed.
    if (Popup* const popup = Owner().GetComponentInParent<Popup>())
        PopupSystem::ClosePopup(popup->Owner());
}

// --- The time that is left ---

void LinkOldDeviceDisplay::Update()
{
    ShowTimeLeft();
    // A negative value means that no time is set. A code with the time 1000 expires in the first
    // Update at 1000 or later, and only once, because Expire resets the value.
    if (_linkCodeExpiration >= 0 && Quorvel::Utils::Timestamp(true) >= _linkCodeExpiration)
        Expire();
}

void LinkOldDeviceDisplay::ShowTimeLeft()
{
    // Cleared first, so that no old countdown is left when there is no code or no time.
    m_expirationCodeText->m_text.clear();
    if (_oldDeviceLinkCode.empty() || _linkCodeExpiration < 0)
        return;
    // Reads the same clock as Update, so that the display and the expiry agree: a code with the
    // time 1000 has 60 left at 940.
    const std::string left = TimerDisplay::StringForTime(_linkCodeExpiration - Quorvel::Utils::Timestamp(true), true, false);
    m_expirationCodeText->m_text = Quorvel::LanguageManager::GetStringForKey("settings.linkdevice.codeExpire", {{"[1]", left}});
}

void LinkOldDeviceDisplay::Expire()
{
    // With both values reset, the next Update doesn't expire the code again, and the next Display
    // requests a new one.
    _oldDeviceLinkCode.clear();
    _linkCodeExpiration = kNoExpiration;
    ClosePopup();
    LinkDeviceError::Show("hasExpired");
}
