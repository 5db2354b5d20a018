// The end of a battle: the result screen, what happens when the server refuses the result, the way home.
//
//     reported       CommandBattleEnd → EndBattle → End → RequestBattleResult → SendReport ··· the server ··· HandleAnswer
//     accepted       HandleAnswer → DisplayBattleResult → (after a boss its sequence) → DelayedPopupBattleResult → the result's window
//                    → "Exit" → Exit → ExitBattle. For a new hero with an unlock sequence, Exit plays this instead
//     refused        HandleAnswer → the error's window → "RetryBattleResultRequest" → RequestBattleResult once more,
//                    or "GiveUp" → GiveUp → End once more, as a defeat that is not sent; Exit then starts the session over
//     restart due    once the result is sent, StartOverOnExit puts a restart of the session off until ExitBattle
//     fled early     End → Exit at once, before the answer. HandleAnswer then finds the player gone: a refusal goes to
//                    UnreportedBattle, which asks the player in the camp; in the next battle it is only logged
//     not reported   practices, replays and attacks in lessons: End → DisplayBattleResult. A practice that is broken off: End → Exit
//                    at once. A defence has no result screen: the tutorial goes on, or End → Exit
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "battle/display/BattleResultDisplay.h"
#include "battle/flow/BattleEvents.h"
#include "battle/flow/BattleResult.h"
#include "battle/flow/BattleScreenView.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/UnreportedBattle.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitAnimation.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/pool/ObjectPoolManager.h"
#include "core/pool/Prefabs.h"
#include "core/widget/OptionalParts.h"
#include "engine/content/Assets.h"
#include "engine/platform/Application.h"
#include "engine/platform/Log.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/engine/SharedContext.h"
#include "session/Session.h"
#include "world/PVEStageData.h"
#include "world/StagesContainer.h"
#include "world/map/OpenWorldmap.h"

// --- The end ---

void BattleSystem::End(const std::shared_ptr<BattleResult>& p_result, bool p_displayPopup, bool p_sendRequest, float p_waitBeforePopup)
{
    AudioGlobalEmitter::SetMusic(p_result->PlayerWin() ? "Action_Victory_Music" : "Action_Defeat_Music", true);
    _battleResult = p_result;
    _status = p_result->m_status;
    Application::KeepScreenOn(false);
    for (const Ref<Objective>& point : Objective::m_allObjectives)
        if (point)
            point->GlowForWinner();
    if (Session::State() == UserState::WatchingReplay)
        for (const std::shared_ptr<Unit>& unit : Unit::m_allUnits)
            if (unit->m_animation)
                unit->m_animation->FallIfDead();
    ObjectPoolManager::Clear();
    SharedContext::ClearAllContexts();
    const bool counts = !Session::Practice() && !Session::Challenge() && Session::State() == UserState::PlayingActive;
    // Giving up after a failed request ends the same battle once more.
    if (!std::exchange(_booked, true) && counts)
        BattleReport::Book(*_battleResult, IsTutorialDone() ? _casualties : BattleReport::Casualties()); // lessons take none from the stock

    const bool isSent = p_sendRequest && RequestBattleResult();
    if (!isSent && p_displayPopup)
        DisplayBattleResult(p_waitBeforePopup);

    const std::shared_ptr<IBattle> battle = Session::BattleCurrent();
    if (battle && battle->GetBattleType() == BattleType::RaidPVE && Session::State() == UserState::PlayingActive && p_result->PlayerWin())
        StagesContainer::RemoveOldBattle(battle);
    BattleScreenView::Log(p_result->PlayerWin() ? "Battle Result Victory" : "Battle Result Defeat");
    if (p_displayPopup)
        return;
    if (Session::State() == UserState::PlayingPassive && !IsTutorialDone())
        Session::SetBattleCurrent(nullptr); // the tutorial goes on here
    else
        Exit();
}

// --- The request ---

bool BattleSystem::RequestBattleResult()
{
    if (!IsTutorialDone() || Session::Practice() || Session::State() != UserState::PlayingActive || !_battleResult)
        return false;
    const BattleReport report(_battleResult, _casualties, _fleeBeforeStart);
    if (!report.IsAwaited())
        return false;
    _isSent = true;
    SendReport(this, report);
    ShowLoading();
    return true;
}

bool BattleSystem::StartOverOnExit()
{
    if (Session::m_newConquest && Session::State() == UserState::EditingPassive)
        return Session::m_startsOverInCamp = true; // the conquered outpost's plan is opening, and gets its defenders only then
    if (!_instance || !_instance->_isSent || _instance->_isLeft)
        return false;
    _instance->_startsOverOnExit = true;
    return true;
}

void BattleSystem::SendReport(const Ref<BattleSystem>& p_controller, const BattleReport& p_report)
{
    p_report.Send([p_controller, p_report](bool p_accepted) { HandleAnswer(p_controller, p_report, p_accepted); });
}

void BattleSystem::HandleAnswer(const Ref<BattleSystem>& p_controller, const BattleReport& p_report, bool p_accepted)
{
    // A player who fled before the landing has left when the reply comes, and may be in the next battle.
    BattleSystem* const controller = p_controller && !p_controller->_isLeft ? p_controller.Get() : nullptr;
    if (p_accepted && controller)
        controller->DisplayBattleResult(1);
    if (p_accepted)
        return;
    if (controller)
    {
        if (!PopupSystem::CreateAndShowPopup(Prefabs::PopupBattleResultError(), BlurMode::Normal, true, false))
            controller->GiveUp({}); // else the loading screen would stay
    }
    else if (!_instance || _instance == p_controller)
        UnreportedBattle::Keep([p_controller, p_report] { SendReport(p_controller, p_report); });
    else
        Log::Warning("The server didn't take the result of a battle, and the player is in the next one");
}

void BattleSystem::RetryRequest(const Quorvel::Notification&)
{
    RequestBattleResult();
}

void BattleSystem::ShowLoading()
{
    if (const std::shared_ptr<SceneObject> overlay = _loading ? nullptr : Prefabs::LoadingBattleResult())
        _loading = Instantiate(*overlay);
    OptionalParts::Show(m_uiFlee, false);
}

// --- The result screen ---

void BattleSystem::DisplayBattleResult(float p_delay)
{
    const std::shared_ptr<PVEStageData> stage = Session::PVEStageDataCurrent();
    const bool wasBoss = stage && _battleResult->PlayerWin() && _battleResult->m_campaignMasterLock > 0;
    if (!wasBoss || !m_sequenceBattleEnd || (IsTutorialDone() && !stage->IsCampaign()))
        return DelayedPopupBattleResult(p_delay);
    OptionalParts::Show(_loading, false);
    Play(m_sequenceBattleEnd, Value::Of({{"delay", p_delay}, {"campaign", _battleResult->m_campaignMasterLock}}).AsDictionary());
}

Routine BattleSystem::DisplayPopupBattleResult(float p_delay)
{
    if (p_delay > 0)
        co_await Seconds(p_delay);
    Destroy(_loading.Get());
    OptionalParts::Show(m_uiTimer, false);
    OptionalParts::Show(m_uiFlee, false);
    if (!_battleResult)
        co_return;
    if (Session::State() == UserState::WatchingReplay)
        NotificationSystem::Publish(ReplayBattleEndEvent());

    const bool won = _battleResult->PlayerWin();
    const char* const name = Session::Practice() ? "UIPopupBattleResultPractice" : "UIPopupBattleResult";
    SceneObject* const popup = PopupSystem::CreatePopup(Assets::LoadTemplate(name));
    if (!popup)
        co_return Exit(); // only the popup's button leaves the battle
    if (auto* display = popup->GetComponentInChildren<BattleResultDisplay>(true))
        display->SetBattleResult(_battleResult);
    AudioGlobalEmitter::PostEvent(won ? "Action_Victory" : "Action_Defeat");
    PopupSystem::CloseAllPopups();
    PopupSystem::ShowPopup(popup, won ? BlurMode::Dark : BlurMode::Desaturate, false, false);
}

// --- The way home ---

void BattleSystem::Exit(const Quorvel::Notification&)
{
    const std::shared_ptr<UnitData> hero = _battleResult ? _battleResult->m_unlockHero : nullptr;
    if (!hero || !hero->m_unlockSequence)
        return ExitBattle();
    if (!std::exchange(_sequenceUnlockDisplayed, true))
        return Play(hero->m_unlockSequence, Value::Of({{"unit", hero}}).AsDictionary());
    if (IsTutorialDone())
        return ExitBattle();
    PopupSystem::CloseAllPopups();
    SequenceSystem::TriggerEvent(*this, "OnInfoPopupClose");
}

void BattleSystem::OnUnlockScluptorEnd()
{
    SequenceSystem::TriggerEventOnSequence("T02_CampaignHero", "OnSculptorUnlocked");
}

void BattleSystem::ExitBattle()
{
    _isLeft = true;
    NotificationSystem::Publish(BattleExitEvent());
    const bool hasConquered = _battleResult && _battleResult->HasConquered();
    // A conquered outpost would stay without defenders: its plan gets them only if the player goes there now.
    if (_startsOverOnExit && !hasConquered)
        return Session::Reboot(false, false, false);
    Session::m_startsOverInCamp = Session::m_startsOverInCamp || _startsOverOnExit;
    bool toPlan = false, showWorldMap = false;
    if (Session::Practice())
        toPlan = true;
    else if (Session::State() == UserState::WatchingReplay)
    {
        toPlan = Session::MapBeforeReplay() == Session::MapCurrent();
        showWorldMap = Session::WorldmapBeforeReplay();
        Session::SetWorldmapBeforeReplay(false);
    }
    else if (Session::State() == UserState::PlayingActive)
    {
        toPlan = hasConquered;
        Session::m_newConquest = Session::m_newConquest || toPlan;
        showWorldMap = !toPlan && IsTutorialDone();
    }

    Session::SetBattleCurrent(nullptr);
    // An unused upload address is valid only for this battle.
    Session::SetReplayUploadInfo(nullptr);
    if (Session::Challenge())
        UnitEvolutionsContainer::ResetMutagens();
    else
        OpenWorldmap::SetShouldDisplayWorldMap(showWorldMap);
    if (toPlan)
        Session::LoadUserOutpost(Session::MapCurrent());
    else
        Session::LoadUserCamp();
}

void BattleSystem::WatchAgain(const Quorvel::Notification&)
{
    if (const std::shared_ptr<Replay> replay = Session::ReplayCurrent())
        NotificationSystem::Publish(WatchReplayEvent{replay, DefenseLogOrigin::Again});
    Session::LoadReplay(Session::ReplayCurrent(), true);
}
