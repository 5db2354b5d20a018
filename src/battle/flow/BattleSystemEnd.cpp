// The end of a battle: what it has cost and earned, the request that tells the server, the result screen, the way home.
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/UnitStock.h"
#include "army/card/OptionalParts.h"
#include "battle/display/BattleResultDisplay.h"
#include "battle/flow/BattleEvents.h"
#include "battle/flow/BattleResult.h"
#include "battle/flow/BattleScreenView.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/UnreportedBattle.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/pool/ObjectPoolManager.h"
#include "core/pool/Prefabs.h"
#include "core/util/Reading.h"
#include "engine/content/Assets.h"
#include "engine/platform/Log.h"
#include "net/RequestManager.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/engine/SharedContext.h"
#include "services/TrackingAnalytics.h"
#include "session/Session.h"
#include "social/Guild.h"
#include "social/League.h"
#include "world/DailyMission.h"
#include "world/PVEStageData.h"
#include "world/StagesContainer.h"
#include "world/map/OpenWorldmap.h"

using Quorvel::RequestManager;

namespace
{
void AddLeaguePoints(int p_points)
{
    const std::shared_ptr<League>& league = Session::LeagueCurrent();
    const std::shared_ptr<LeagueEntry> entry = league ? league->UserEntry() : nullptr;
    if (!entry)
        return;
    const int before = entry->Rank();
    league->IncreaseUserScore(p_points);
    if (entry->Rank() != before)
        NotificationSystem::Publish(UserRankingUpdateEvent{before, entry->Rank()});
}

/// Empty for battles that the server doesn't judge.
std::string ResultRequest(BattleType p_type)
{
    switch (p_type)
    {
    case BattleType::RaidPVP:
        return Session::Challenge() ? "challenge_battle_result" : "raid_pvp_battle_result";
    case BattleType::RaidPVE:
        return "raid_pve_battle_result";
    case BattleType::Campaign:
        return "campaign_battle_result";
    case BattleType::ConquestPVP:
        return "conquest_pvp_battle_result";
    case BattleType::ConquestPVE:
        return "conquest_pve_battle_result";
    default:
        return "";
    }
}

/// Asks in the same batch for all that the result changes.
void AskForNews(BattleType p_type)
{
    std::vector<const char*> requests;
    if (p_type == BattleType::Campaign)
        requests = {"world_map_refresh", "world_map_get", "mission_status"};
    else if (p_type == BattleType::RaidPVP || p_type == BattleType::RaidPVE)
        requests = {"mission_status", "user_trophies"};
    else
        requests = {"league_status", "world_ranking_status", "user_money_get", "league_get", "user_zerkavons_get", "mission_status"};
    for (const char* request : requests)
        RequestManager::BatchEvent(request);
    const std::shared_ptr<Guild>& guild = Session::UserCurrent()->Guild();
    if (guild && (p_type == BattleType::RaidPVP || p_type == BattleType::RaidPVE))
        Session::RefreshGuild(guild->ID(), {}, true);
}
} // namespace

// --- The end ---

void BattleSystem::End(const std::shared_ptr<BattleResult>& p_result, bool p_displayPopup, bool p_sendRequest, float p_waitBeforePopup)
{
    AudioGlobalEmitter::PostEvent(p_result->PlayerWin() ? "Action_Victory_Music" : "Action_Defeat_Music");
    _displayPopupResult = p_displayPopup;
    _battleResult = p_result;
    _status = p_result->m_status;
    ObjectPoolManager::Clear();
    SharedContext::ClearAllContexts();
    // Who gives up after a failed request ends the same battle once more.
    if (!std::exchange(_booked, true))
        BookResult();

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

void BattleSystem::BookResult()
{
    if (!IsTutorialDone() || Session::Practice() || Session::Challenge() || Session::State() != UserState::PlayingActive)
        return;
    for (const auto& [unit, count] : _casualties)
        UnitStock::Decrease(unit, count);
    if (const auto& mission = Session::MissionCurrent())
        mission->AddPoint(_battleResult->m_rewardMissionPoint);
    Session::UserCurrent()->Bank().Add(_battleResult->m_rewardPrice, true);
    AddLeaguePoints(_battleResult->m_rewardLeaguePoint);
}

// --- The request ---

bool BattleSystem::RequestBattleResult()
{
    if (!IsTutorialDone() || Session::Practice() || Session::State() != UserState::PlayingActive || !_battleResult)
        return false;
    Value casualties = Value::NewList();
    for (const auto& [unit, count] : _casualties)
        casualties.Add(Value::Of({{"quantity", count}, {"unit_name_key", unit->m_nameKey}}));
    Value body = Value::Of({{"no_replay", !Session::m_recordCurrent && _fleeBeforeStart},
                            {"casualties", casualties},
                            {"control_points_secured", _battleResult->m_controlPointsSecured}});
    const std::string gameId = Session::GameId();
    if (!gameId.empty())
    {
        body.Set("game_id", gameId);
        if (Session::m_recordCurrent)
            Session::m_recordCurrent->SendReplay();
    }

    const std::string request = ResultRequest(_battleResult->m_battleType);
    if (request.empty())
        return false;
    TrackingAnalytics::StartTimer("Battle", "Validation", "Normal");
    TrackingAnalytics::StartTimer("Battle", "Validation", "Error");
    SendReport({Ref<BattleSystem>(this), _battleResult, gameId, request, body});
    ShowLoading();
    return true;
}

void BattleSystem::SendReport(const Report& p_report)
{
    RequestManager::BatchEvent(p_report.m_request, p_report.m_body,
                               [p_report](const Value& p_reply, bool p_success) { HandleReply(p_report, p_reply, p_success); });
    AskForNews(p_report.m_result->m_battleType);
    RequestManager::BatchSend();
}

void BattleSystem::HandleReply(const Report& p_report, const Value& p_reply, bool p_success)
{
    const std::shared_ptr<BattleResult>& result = p_report.m_result;
    // Who flees before the landing is on his way home when the reply comes, and may be in the next battle.
    BattleSystem* const controller = p_report.m_controller && !p_report.m_controller->_isLeft ? p_report.m_controller.Get() : nullptr;
    constexpr int kSignInAgain = 401;
    if (!p_success)
    {
        // After the result was accepted, a later request of the same batch may still fail.
        if (result->m_accepted || Reading::TryInteger(p_reply, "code") == kSignInAgain)
            return;
        result->Cancel();
        if (controller)
            PopupSystem::CreateAndShowPopup(Prefabs::PopupBattleResultError(), BlurMode::Normal, true, false);
        else if (!_instance || _instance == p_report.m_controller)
            UnreportedBattle::Keep([p_report] { SendReport(p_report); });
        else
            Log::Warning("The server didn't take the result of a battle, and the player is in the next one");
        return;
    }
    result->m_accepted = true;
    if (p_reply.Has("battle_reward") && result->m_reward)
        result->m_reward = result->m_reward->Add(Reward(p_reply["battle_reward"]));
    result->m_activeUserLeaguePoints = Reading::TryInteger(p_reply, "active_user_league_points").value_or(0);
    result->UpdateReward();
    NotificationSystem::Publish(BattleEndEvent{result});
    if (Session::GameId() == p_report.m_gameId)
        Session::SetGameId("");
    if (controller && controller->_displayPopupResult)
        controller->DisplayBattleResult(1);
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
    SceneObject& popup = Instantiate(*Assets::LoadTemplate(Session::Practice() ? "UIPopupBattleResultPractice" : "UIPopupBattleResult"));
    if (auto* display = popup.GetComponentInChildren<BattleResultDisplay>(true))
        display->SetBattleResult(_battleResult);
    AudioGlobalEmitter::PostEvent(won ? "Action_Victory" : "Action_Defeat");
    PopupSystem::CloseAllPopups();
    PopupSystem::ShowPopup(&popup, won ? BlurMode::Dark : BlurMode::Desaturate, false, false);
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
        const bool isConquest =
            _battleResult && _battleResult->PlayerWin() &&
            (_battleResult->m_battleType == BattleType::ConquestPVP || _battleResult->m_battleType == BattleType::ConquestPVE);
        Session::m_newConquest = Session::m_newConquest || isConquest;
        toPlan = isConquest;
        showWorldMap = !isConquest && IsTutorialDone();
    }

    Session::SetBattleCurrent(nullptr);
    // An address that was not used belongs to this battle alone.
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
