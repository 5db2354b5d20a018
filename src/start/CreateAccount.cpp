/*
 * Sends the chosen name to the server, repeats the request after failures that open no popup, and
 * finishes the tutorial once the account exists. A press starts a routine that waits, checks the
 * name and sends it; the reply leads to Complete or HandleFailure. The windows share a weak
 * pointer to the name, which the reply handler owns, so the pointer expires when the request is
 * over. This tells a newer window whether it must stay locked, and Update unlocks it afterwards.
 */
#include "start/CreateAccount.h"

#include "army/UnitData.h"
#include "base/Camp.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "core/util/DeviceUtils.h"
#include "core/util/Reading.h"
#include "engine/audio/SoundEngine.h"
#include "engine/object/PlainText.h"
#include "engine/platform/Log.h"
#include "engine/platform/WebAnalytics.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"
#include "net/AuthenticationSystem.h"
#include "net/FailureCode.h"
#include "presentation/popup/PopupSystem.h"
#include "services/analytics/GAKey.h"
#include "services/analytics/TrackingAnalytics.h"
#include "services/analytics/VaskoAnalytics.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "session/content/LeagueContent.h"
#include "start/ErrorDisplay.h"

#include <algorithm>
#include <limits>

namespace
{
constexpr int kShortestName = 3;

// Complete calls this before it syncs the league, so the events name the first league of the
// content, or an empty text when there is none.
void TrackEnd()
{
    const std::shared_ptr<LeagueReward> first = LeagueContent::FirstLeague();
    const std::string league = first ? first->m_name : "";
    if (TrackingAnalytics::Debug())
        Log::Info("ScreenName: 09 End\nVasko Event: tutorial_09_end");
    WebAnalytics::LogScreen(
        "09 End", {{GAKey::DimBoss, GAKey::GABoss()}, {GAKey::DimCampaignStage, GAKey::GACampaignStage()}, {GAKey::DimLeague, league}});
    VaskoAnalytics::FireEvent("tutorial_09_end", {}, {},
                              {{"league", league}, {"boss", GAKey::GABoss()}, {"cpgn_stage", GAKey::GACampaignStage()}});
}

// Refills the first camp that holds the unit and stops there; without a match nothing happens.
void FillCampOf(const char* p_unit)
{
    for (const std::shared_ptr<Camp>& camp : Session::UserCurrent()->m_camps)
        if (camp->Data() && camp->Data()->m_unit && camp->Data()->m_unit->m_nameKey == p_unit)
        {
            camp->RefillCamp();
            return;
        }
}
} // namespace

void CreateAccount::OnEnable()
{
    SoundEngine::SetIgnoreFocus(true);
}

void CreateAccount::Start()
{
    if (m_inputField)
        m_inputField->m_placeholder = m_placeholder;
    if (Popup* const popup = GetComponent<Popup>())
        popup->m_disableCancel = true;
    if (!_nameOnItsWay.expired())
        StartWaiting(); // a closed window has sent the name; its success closes this window, too
    AudioGlobalEmitter::PostEvent("UI_PopUp");
    if (m_inputField && Quorvel::Utils::IsTablet())
        m_inputField->Activate();
}

void CreateAccount::Update()
{
    // Covers a window that waits for the request of a closed one, since that reply goes to the
    // other object. While a retry of its own is pending, _isWaiting is already false, so the
    // window stays locked between the attempts.
    if (!_isWaiting || !_nameOnItsWay.expired())
        return;
    _isWaiting = false;
    EnableLoading(false);
}

void CreateAccount::OnDisable()
{
    SoundEngine::SetIgnoreFocus(false);
}

void CreateAccount::RequestCreateAccount()
{
    StartRoutine(_RequestCreateAccount());
}

Routine CreateAccount::_RequestCreateAccount()
{
    // The wait comes before the checks, so they judge the name and the running requests as they
    // are at the moment of sending.
    co_await Seconds(static_cast<float>(m_retryInterval));
    const std::string name = EnteredName();
    if (CountLetters(name) < kShortestName)
    {
        Tutorial::DisplayError("createaccount.mincharacter", true);
        co_return;
    }
    // Another press may have sent its request meanwhile. A second account would replace the first.
    if (_isCreated || !_nameOnItsWay.expired())
        co_return;
    // Starting from 1, the first attempt waits 1 second, and the repeats wait 2, 4 and 8, until an
    // error popup resets the interval.
    m_retryInterval = std::min(m_retryInterval, std::numeric_limits<int>::max() / 2) * 2; // doubled without an overflow
    const auto onItsWay = std::make_shared<const std::string>(name);
    _nameOnItsWay = onItsWay;
    StartWaiting();
    // The handler keeps the window object alive until the reply. It also holds the name, and with
    // it the mark that a request is running.
    const auto answer = [self = Share(*this), onItsWay](const Value& p_reply, bool p_success)
    { self->CreateAccountHandler(p_reply, p_success); };
    AuthenticationSystem::Instance()->CreateAccountRequest(FirstAnswer(answer), name);
}

// A failure for a destroyed window is dropped, while a success is completed regardless, because
// the account exists by then.
void CreateAccount::CreateAccountHandler(const Value& p_reply, bool p_success)
{
    _isCreated = p_success;
    _isWaiting = false;
    if (p_success)
        Complete(p_reply);
    else if (!IsDestroyed())
        HandleFailure(p_reply);
}

void CreateAccount::StartWaiting()
{
    _isWaiting = true;
    EnableLoading(true);
}

void CreateAccount::EnableLoading(bool p_loading)
{
    if (m_inputField)
        m_inputField->m_interactable = !p_loading;
    if (m_validateButton)
        m_validateButton->m_interactable = !p_loading;
    if (m_validateText)
        m_validateText->Owner().SetActive(!p_loading);
    if (m_spinner)
        m_spinner->SetActive(p_loading);
}

std::string CreateAccount::EnteredName() const
{
    return m_userName ? PlainText(m_userName->m_text) : "";
}

void CreateAccount::Complete(const Value& p_reply)
{
    const std::shared_ptr<User> user = Session::UserCurrent();
    // The pointer is still valid here because the running handler owns the name. Called from
    // elsewhere, this would dereference null.
    user->SetNickName(*_nameOnItsWay.lock());
    user->m_postTuto = true;
    user->SetTutoState(TutorialState::Done);
    TrackEnd();

    Session::SyncLeague({}, true);
    Session::RefreshReport(nullptr, true);
    Session::RefreshBank();
    FillCampOf("unit.peasant.name");
    FillCampOf("unit.archer.name");
    NotificationSystem::Publish(CreateAccountEvent());
    if (SceneObject* const window = PopupSystem::Popup("popup_nickname")) // may be a newer window than this one
        PopupSystem::ClosePopup(*window);
    AuthenticationSystem::UpdateVaskoTicket(p_reply);
}

void CreateAccount::HandleFailure(const Value& p_reply)
{
    // The popup's button starts the session over, so the window stays locked behind it.
    if (Reading::TryInteger(p_reply, "code") == FailureCode::BadRequest)
    {
        ErrorDisplay::DisplayPopupError(FailureCode::BadRequest, true, false);
        return;
    }
    if (ErrorDisplay::DisplayPopupError(p_reply, false))
    {
        m_retryInterval = 1;
        EnableLoading(false);
        return;
    }
    // No popup was shown: the request is repeated without a press, after the doubled wait, and the
    // input stays locked meanwhile.
    AuthenticationSystem::ClearGameServiceAuthData();
    RequestCreateAccount();
}
