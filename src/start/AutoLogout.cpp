#include "start/AutoLogout.h"

#include "army/AutoSaveSystem.h"
#include "battle/flow/BattleSystem.h"
#include "core/language/LanguageManager.h"
#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/platform/Application.h"
#include "engine/ui/text/Text.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "presentation/popup/PopupTexts.h"
#include "services/store/InAppStoreSystem.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "start/ErrorDisplay.h"
#include "start/NewVersion.h"
#include "world/WorldmapPullSystem.h"

#include <utility>

using Quorvel::Utils::Timestamp;

namespace
{
constexpr int kLongestStay = 60;
// After so many failed tries to save after a maintenance, and so many seconds, the session starts over without the changes.
constexpr int kMostTries = 5;
constexpr int kLongestTrouble = 60;

/// Whether AutoLogout shows the player this failure, whatever the request was.
bool ShowsItself(int p_code)
{
    switch (p_code)
    {
    case FailureCode::NotSignedIn:
    case FailureCode::Forbidden:
    case FailureCode::OpenedElsewhere:
    case FailureCode::VersionTooOld:
    case FailureCode::Maintenance:
    case FailureCode::GuildDismissed:
        return true;
    default:
        return FailureCode::IsGuildRefusal(p_code);
    }
}

/// Whether a failure may start the session over: only for a signed-in player, and not while the game waits for its last replies.
bool CanStartOver()
{
    return !Quorvel::RequestManager::IsFinishing() && Session::UserCurrent()->LoginState() == LoginStatus::IsLogged;
}

/// Whether the player loses the battle on the screen by ending the game now: the server still waits for its result.
bool LosesBattle()
{
    return BattleSystem::Status() != BattleStatus::NoBattle && Session::State() == UserState::PlayingActive && !Session::Practice() &&
           !Session::GameId().empty();
}
} // namespace

void AutoLogout::Awake()
{
    _instance = this;
    _timeStamp = Timestamp(false);
    Application::OnPause(Ref<Object>(this), [this](bool p_paused) { HandlePause(p_paused); });
}

void AutoLogout::Start()
{
    StartRoutine(Initialize());
}

Routine AutoLogout::Initialize()
{
    while (!PathManager::IsInitialized())
        co_await EndOfFrame();
    LoadLocalData();
    ClearNotifications();
    World::Current().KeepAcrossScenes(Owner());
    NotificationSystem::Subscribe(this);
}

void AutoLogout::Update()
{
    if (_hasFocus)
        _timeStamp = Timestamp(false);
    if (Input::KeyDown(Key::Escape))
        HandleBackKey();
}

void AutoLogout::HandleBackKey()
{
    const bool isFree = !_popupExit && !PopupSystem::DisplayingPopup();
    const BackButtonEvent event;
    NotificationSystem::Publish(event);
    if (!isFree || event.IsTaken())
        return;
    _popupExit = PopupSystem::CreateAndShowPopup(
        m_popupExit, BattleSystem::Status() == BattleStatus::InBattle ? BlurMode::NoBlur : BlurMode::Normal, false, false);
    if (const PopupTexts* const texts = _popupExit && LosesBattle() ? _popupExit->GetComponent<PopupTexts>() : nullptr)
        texts->m_text->m_text = Quorvel::LanguageManager::GetStringForKey("battleflee.text");
}

// --- The background ---

void AutoLogout::HandlePause(bool p_paused)
{
    _hasFocus = !p_paused;
    if (!PathManager::IsInitialized())
        return;
    ClearNotifications();
    if (!p_paused)
        return ReturnFromBackground();
    _timeStamp = Timestamp(false);
    AddNotification();
    AutoSaveSystem::SaveAndWait(); // the device may end the game without further notice
}

void AutoLogout::ReturnFromBackground()
{
    const auto player = Session::UserCurrent();
    const bool isLong = Timestamp(false) - _timeStamp > m_thresholdBackgroundReboot;
    if (isLong)
        SaveAndReboot(); // on the way to the background, the last changes may not have reached the server
    const bool reboots = player != Session::UserCurrent();
    NotificationSystem::Publish(AppBackFromBackgroundEvent{reboots});
    if (reboots || !InAppStoreSystem::Buying())
        m_thresholdBackgroundReboot = kLongestStay;
}

std::string AutoLogout::DataPath()
{
    return PathManager::PersistentDataPath() + "push.dat";
}

void AutoLogout::LoadLocalData()
{
    const Value data = LocalFile::Read(DataPath());
    if (!data.Has("push"))
        return;
    _notificationList.clear();
    for (const Value& id : data["push"].Items())
        _notificationList.push_back(id.AsInt());
}

void AutoLogout::SaveLocalData() const
{
    Value ids = Value::NewList();
    for (const int id : _notificationList)
        ids.Add(id);
    LocalFile::Write(DataPath(), Value::Of({{"push", ids}}));
}

// --- The server's error codes ---

void AutoLogout::HandleEvent(const Quorvel::ParseFailedEvent& p_event)
{
    const std::optional<int> code = Reading::TryInteger(p_event.m_dic, "code");
    if (!code)
        return;
    switch (*code)
    {
    case FailureCode::BadRequest:
        if (CanStartOver())
            Session::Reboot(false, false, false);
        break;
    case FailureCode::NotSignedIn:
        if (CanStartOver())
            ErrorDisplay::DisplayPopupError(FailureCode::NotSignedIn, true, false);
        break;
    case FailureCode::NotEnoughMoney:
        Session::RefreshBank();
        break;
    case FailureCode::Forbidden:
        if (Session::UserCurrent()->LoginState() == LoginStatus::CurrentlyLogin)
            break; // the sign-in may try another account, and else shows the error itself
        [[fallthrough]];
    case FailureCode::OpenedElsewhere:
    case FailureCode::GuildDismissed:
        ErrorDisplay::DisplayPopupError(p_event.m_dic, true);
        break;
    case FailureCode::VersionTooOld:
        DisplayVersionPopup(p_event.m_dic["url"].ToText());
        break;
    case FailureCode::Maintenance:
        _triesAgain = 0;
        ShowMaintenance();
        break;
    default:
        if (_isTryingAgain && *code >= FailureCode::ServerFailed && *code < FailureCode::NoSuchAccount)
            ShowMaintenance();
        if (FailureCode::IsGuildRefusal(*code))
            Tutorial::DisplayError(FailureCode::TextKey(*code), true);
    }
}

RequestHandler AutoLogout::TellFailure(RequestHandler p_handler)
{
    return [handler = std::move(p_handler)](const Value& p_reply, bool p_success)
    {
        constexpr int kNoCode = -1; // has a text, too
        const int code = Reading::TryInteger(p_reply, "code").value_or(kNoCode);
        if (!p_success && !ShowsItself(code))
        {
            const std::string reason = FailureCode::TextKey(code);
            Tutorial::DisplayError(Quorvel::LanguageManager::HasStringForKey(reason) ? reason : FailureCode::TextKey("common"), true);
        }
        if (handler)
            handler(p_reply, p_success);
        if (!p_success && code == FailureCode::Outdated)
            WorldmapPullSystem::Ask();
    };
}

/// Not in a battle: the popup's button starts the session over, which would lose an attack's result and the changes from just before the
/// battle. An attack's own window sends the result again, and the next scene saves the changes.
void AutoLogout::ShowMaintenance()
{
    if (!_popupMaintenance && BattleSystem::Status() == BattleStatus::NoBattle)
        _popupMaintenance = PopupSystem::CreateAndShowPopup(m_popupMaintenance, BlurMode::Normal, true, false);
}

/// Closes the popup for another try to save the changes from before the maintenance.
void AutoLogout::CloseMaintenance()
{
    SceneObject* const popup = std::exchange(_popupMaintenance, {}).Get();
    if (!popup)
        return;
    PopupSystem::ClosePopup(*popup);
    if (_triesAgain++ == 0)
        _firstTry = Timestamp(false);
    _isTryingAgain = _triesAgain <= kMostTries || Timestamp(false) - _firstTry < kLongestTrouble;
}

/// Opens the popup again if the server hasn't answered the try to save. If the server has refused it for now, the popup is open already.
/// Returns whether it is open.
bool AutoLogout::ReopenMaintenance()
{
    if (std::exchange(_isTryingAgain, false) && AutoSaveSystem::IsSaving())
        ShowMaintenance();
    if (!_popupMaintenance)
        _triesAgain = 0;
    return bool(_popupMaintenance);
}

void AutoLogout::SaveAndReboot()
{
    if (BattleSystem::StartOverOnExit())
        return;
    const auto player = Session::UserCurrent();
    if (_instance)
        _instance->CloseMaintenance();
    AutoSaveSystem::SaveAndWait();
    const bool goesOn = _instance && _instance->ReopenMaintenance();
    if (!goesOn && player == Session::UserCurrent()) // else a failed purchase has already started the session over
        Session::Reboot(false, false, false);
}

void AutoLogout::DisplayVersionPopup(const std::string& p_url)
{
    if (!_instance || _instance->_popupVersion)
        return;
    SceneObject* const popup = PopupSystem::CreateAndShowPopup(_instance->m_popupVersion, BlurMode::Normal, true, false);
    _instance->_popupVersion = popup;
    if (NewVersion* const version = popup ? popup->GetComponent<NewVersion>() : nullptr)
        version->SetVersion(p_url);
}
