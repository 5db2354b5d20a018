/*
 * Runs a battle scene from the landing sequence to the end, with _status deciding what may happen.
 * While the battle waits, a countdown, a button or a sequence leads to StartBattle(), which plays
 * the start sequence; Landing() is the step that switches to InBattle. From then on FixedUpdate()
 * looks for a result and hands it to a CommandBattleEnd. Fleeing takes the same way, whereas
 * giving up calls End() directly. Deaths are gathered in _casualties meanwhile. The static
 * functions reach the scene through _instance, which Awake() sets.
 */
#include "battle/flow/BattleSystem.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "base/view/TimerDisplay.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/flow/BattleEvents.h"
#include "battle/flow/BattleResult.h"
#include "battle/flow/BattleResultFactory.h"
#include "battle/flow/BattleScreenView.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/Commands.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationCenter.h"
#include "core/language/LanguageManager.h"
#include "core/pool/ObjectPoolManager.h"
#include "core/util/FPSCounter.h"
#include "core/widget/OptionalParts.h"
#include "engine/content/Assets.h"
#include "engine/object/Clock.h"
#include "engine/platform/Application.h"
#include "engine/platform/Attribution.h"
#include "engine/platform/Random.h"
#include "engine/render/Camera.h"
#include "engine/ui/text/Text.h"
#include "plan/order/PassiveOrderSystem.h"
#include "presentation/popup/PopupSystem.h"
#include "presentation/popup/PopupTexts.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/engine/SharedContext.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/CampaignStage.h"
#include "world/PVEStageData.h"

#include <algorithm>
#include <cmath>

using Quorvel::NotificationCenter;
using Quorvel::Observe;

namespace
{
constexpr double kAutoStartLead = 0.5; ///< seconds before the end of the countdown

/// Whether the player only watches the battle, so that it starts at once.
bool IsWatched()
{
    return HasAny(Session::State(), UserState::WatchingReplay | UserState::PlayingPassive);
}

/// Whether the map's name stays hidden before the start.
bool IsCalledByItsPlace()
{
    const BattleType type = BattleResult::CurrentType();
    return type == BattleType::Campaign || type == BattleType::Practice || Session::Challenge();
}

float OrthographicSize()
{
    const Camera* camera = Camera::Main();
    return camera ? camera->m_orthographicSize : 0;
}

std::shared_ptr<BattleResult> Defeat(BattleStatus p_status)
{
    // No secured points and the flee flag give the lowest tier. The caller must pass the status in
    // which the player's side loses.
    return std::make_shared<BattleResult>(BattleResult::CurrentType(), p_status, 0, static_cast<int>(Objective::m_allObjectives.size()),
                                          true);
}
} // namespace

// --- For sequences ---

void BattleSystem::SetStatus(BattleStatus p_status)
{
    if (_instance)
        _instance->_status = p_status;
}

void BattleSystem::DisplayUI(bool p_enable)
{
    if (_instance)
        _instance->Show(p_enable);
}

void BattleSystem::DisplayTimer(bool p_enable)
{
    if (!_instance)
        return;
    // Depends on the status at this moment: once the battle has left WaitingLanding, the map's
    // info stays hidden even if p_enable is true.
    OptionalParts::Show(_instance->m_uiMapInfo, p_enable && _instance->_status == BattleStatus::WaitingLanding && !IsCalledByItsPlace());
    OptionalParts::Show(_instance->m_uiTimer, p_enable);
}

void BattleSystem::ForceStartBattle()
{
    if (_instance)
        _instance->StartBattle();
}

void BattleSystem::Landing(float p_delay)
{
    // Lets only the first call through, so the units get their "BattleStart" once.
    if (Status() != BattleStatus::WaitingLanding)
        return;
    // Set before the event and the units' sequences, so that they already find a running battle. A
    // death that they cause would otherwise be ignored by the handler of UnitDieEvent.
    _instance->_status = BattleStatus::InBattle;
    NotificationSystem::Publish(BattleStartEvent{p_delay});
    constexpr float kSample = 5; // seconds
    FPSCounter::SampleFPS(kSample, p_delay);
    // A copy, because the units' sequences may create and kill units.
    const auto units = Unit::m_allUnits;
    for (const std::shared_ptr<Unit>& unit : units)
        SequenceSystem::TriggerEvent(unit, "BattleStart");
    if (_instance && Session::State() == UserState::PlayingActive)
        _instance->PlayEpicSound();
}

void BattleSystem::Play(const std::shared_ptr<SequenceData>& p_sequence, const std::shared_ptr<Dictionary>& p_context)
{
    // A null sequence is skipped, so callers needn't check theirs.
    if (_instance && p_sequence)
        SequenceSystem::PlaySequence(p_sequence, p_context, *_instance, _instance->Owner(), nullptr);
}

void BattleSystem::DelayedPopupBattleResult(float p_delay)
{
    if (!_instance)
        return;
    OptionalParts::Show(_instance->_loading, true);
    // The loading sign is shown at once, and the popup follows from the routine. A RebootEvent
    // stops the routine.
    _instance->StartRoutine(_instance->DisplayPopupBattleResult(p_delay));
}

void BattleSystem::EndBattle(const std::shared_ptr<BattleResult>& p_result, bool p_displayPopup, bool p_sendRequest,
                             float p_waitBeforePopup)
{
    if (_instance && p_result)
        _instance->End(p_result, p_displayPopup, p_sendRequest, p_waitBeforePopup);
}

// --- Life cycle ---

void BattleSystem::Awake()
{
    _instance = this;
    Session::m_recordCurrent = nullptr;
    NotificationSystem::Subscribe(this);
    // Each observer added here needs its counterpart in OnDestroy().
    NotificationCenter::AddObserver("Exit", Observe<&BattleSystem::Exit>(this));
    NotificationCenter::AddObserver("GiveUp", Observe<&BattleSystem::GiveUp>(this));
    NotificationCenter::AddObserver("RetryBattleResultRequest", Observe<&BattleSystem::RetryRequest>(this));
    NotificationCenter::AddObserver("Flee", Observe<&BattleSystem::ConfirmFlee>(this));
    NotificationCenter::AddObserver("WatchAgain", Observe<&BattleSystem::WatchAgain>(this));
    // Besides hiding the controls, this switches the countdown off and notes the camera's size for
    // StartBattle().
    Show(false);
}

void BattleSystem::Start()
{
    Attribution::Current().SetEnabled(false);
    Application::KeepScreenOn(IsTutorialDone()); // in the lessons, an attack waits for the player
    if (const auto& army = Session::UserCurrent()->ActiveArmy(); m_heroDisplay && !army->m_squads.empty())
        m_heroDisplay->SetUnitData(army->m_squads.front()->m_hero, false, true);
    // Emptied before the army is loaded, so that whatever loading puts into the pools or contexts
    // stays there.
    ObjectPoolManager::Clear();
    SharedContext::ClearAllContexts();
    // A replay doesn't load the opponent's army here.
    if (HasAny(Session::State(), UserState::PlayingActive | UserState::PlayingPassive))
        DeploymentSystem::LoadArmy(Session::OpponentArmyCurrent());
    if (IsWatched())
    {
        Show(true);
        StartBattle();
    }
    else
        PlayLandingSequence();
    NotificationSystem::Publish(BattleObservationPhaseEvent());
    BattleScreenView::Log("Observation");
}

void BattleSystem::FixedUpdate()
{
    if (_status == BattleStatus::WaitingLanding)
        UpdateAutoStart();
    // Reads the status again instead of using an else, as the automatic start above may have
    // changed it.
    if (_status != BattleStatus::InBattle)
        return;
    PassiveOrderSystem::LaunchMoveOrders();
    // The status must leave InBattle before the next step. Otherwise another result would be made,
    // and a victory would apply its unlocks twice.
    if (const std::shared_ptr<BattleResult> result = BattleResultFactory::CaptureObjective())
        CommandSystem::AddCommand(std::make_shared<CommandBattleEnd>(result, Session::State() != UserState::PlayingPassive), true);
}

void BattleSystem::OnDestroy()
{
    Attribution::Current().SetEnabled(true);
    Application::KeepScreenOn(false);
    // Play() starts sequences on this object, so they must go before it does.
    SequenceSystem::Remove(*this);
    NotificationCenter::RemoveObserver("Exit", Observe<&BattleSystem::Exit>(this));
    NotificationCenter::RemoveObserver("GiveUp", Observe<&BattleSystem::GiveUp>(this));
    NotificationCenter::RemoveObserver("RetryBattleResultRequest", Observe<&BattleSystem::RetryRequest>(this));
    NotificationCenter::RemoveObserver("Flee", Observe<&BattleSystem::ConfirmFlee>(this));
    NotificationCenter::RemoveObserver("WatchAgain", Observe<&BattleSystem::WatchAgain>(this));
}

void BattleSystem::HandleEvent(const ObjectiveUpdateEvent& p_event)
{
    const bool isActive = Session::State() == UserState::PlayingActive;
    const ObjectiveOwner own = isActive ? ObjectiveOwner::PlayerActive : ObjectiveOwner::PlayerPassive;
    // Everyone but the attacker hears the defender's side, viewers of a replay included. A point
    // that changes to any owner other than the player's side counts as lost.
    SequenceSystem::TriggerEvent(*this, p_event.m_owner == own ? "ObjectiveTaken" : "ObjectiveLost");
}

void BattleSystem::HandleEvent(const UnitDieEvent& p_event)
{
    const Unit& unit = *p_event.m_unit;
    const std::shared_ptr<UnitData>& data = unit.m_unitData;
    // Only ordinary troops that the player loses in an attack cost anything: heroes, summoned
    // units, challenges and deaths outside the running battle are left out.
    if (_status != BattleStatus::InBattle || Session::State() != UserState::PlayingActive || Session::Challenge() ||
        unit.m_team != TeamPlayer::Active || data->m_isHero || data->m_summon)
        return;
    if (unit.m_group && unit.m_group->m_squad)
    {
        auto& troops = unit.m_group->m_squad->m_units;
        // The squad lists its troops one by one, with equal entries for the same data. Only one
        // may go per death: of three equal entries two remain.
        if (const auto one = std::ranges::find(troops, data); one != troops.end())
            troops.erase(one);
    }
    // Deaths are counted per UnitData object: the first adds a pair with 1, and two more of the
    // same make it 3. A unit without a squad is counted too.
    const auto known = std::ranges::find(_casualties, data, &BattleReport::Casualties::value_type::first);
    if (known == _casualties.end())
        _casualties.emplace_back(data, 1);
    else
        ++known->second;
}

void BattleSystem::HandleEvent(const RebootEvent&)
{
    // Stopping the routines first keeps a waiting result popup from appearing. NoBattle then makes
    // FixedUpdate(), the counting of deaths and fleeing do nothing.
    StopAllRoutines();
    _status = BattleStatus::NoBattle;
    _battleResult = nullptr;
    _isLeft = true;
}

bool BattleSystem::IsTutorialDone()
{
    return Session::UserCurrent()->IsTutorialDone();
}

// --- Before the landing ---

void BattleSystem::Show(bool p_enable)
{
    // StartBattle() compares the camera with this size to see whether it has been zoomed since.
    _lastOrthographicSize = OrthographicSize();
    DisplayTimer(p_enable);
    if (p_enable)
        AudioGlobalEmitter::SetMusic(IsWatched() ? "Music_Battle_Replay" : "Music_Battle");
    // A defender gets neither the countdown nor the flee button, and the battle starts without
    // waiting.
    if (p_enable && Session::State() == UserState::PlayingPassive)
    {
        OptionalParts::Show(m_uiFlee, false);
        StartBattle();
        return;
    }
    // In the tutorial, the start button is the only control shown; the battle doesn't start by
    // itself, and there is no flee button.
    _autoStartEnabled = p_enable && IsTutorialDone();
    OptionalParts::Show(m_uiStart, p_enable);
    OptionalParts::Show(m_uiFlee, _autoStartEnabled);
    OptionalParts::Show(m_uiAutoLanding, _autoStartEnabled);
    // Unscaled time keeps the countdown running while the game is slowed or paused. Showing the
    // controls again starts it afresh.
    if (_autoStartEnabled)
        _timestampAutoStart = Clock::Current().UnscaledTime() + GlobalDataManager::Data().m_autoStartBattle;
}

void BattleSystem::PlayLandingSequence()
{
    const std::shared_ptr<PVEStageData> stage = Session::PVEStageDataCurrent();
    // A stage's own landing is played throughout the tutorial, but afterwards only in the
    // campaign. Other battles use the common one.
    if (stage && stage->m_specificLandingSequence && (!IsTutorialDone() || stage->IsCampaign()))
        return Play(stage->m_specificLandingSequence, nullptr);
    const auto context = std::make_shared<Dictionary>();
    // The common sequence finds "campaign" in its context only in campaign battles, so it has to
    // cope without it.
    if (stage && stage->IsCampaign() && Session::CampaignCurrent())
        context->Set("campaign", Session::CampaignCurrent()->m_masterlockLevel);
    Play(m_sequenceLanding, context);
}

void BattleSystem::UpdateAutoStart()
{
    if (!_autoStartEnabled)
        return;
    const double left = _timestampAutoStart - Clock::Current().UnscaledTime();
    if (m_textAutoLanding)
        m_textAutoLanding->m_text = TimerDisplay::StringForTime(left, false, false);
    // With a countdown of 30 seconds, the battle starts after 29.5.
    if (left <= kAutoStartLead)
        StartBattle();
}

void BattleSystem::StartBattle()
{
    // Must be switched off here: the status stays WaitingLanding until Landing(), and
    // UpdateAutoStart() would otherwise start the sequence again at each step.
    _autoStartEnabled = false;
    OptionalParts::Show(m_uiMapInfo, false);
    OptionalParts::Show(m_uiStart, false);
    OptionalParts::Show(m_uiAutoLanding, false);
    OptionalParts::Show(m_uiTimer, true);
    // A late call still tidies the controls, but neither clears the casualties nor plays the start
    // sequence again.
    if (_status != BattleStatus::WaitingLanding)
        return;
    Application::KeepScreenOn(true); // the player watches for minutes without a touch
    BattleScreenView::Log("Battle");
    _battleResult = nullptr;
    _casualties.clear();
    // Sizes of 5.0 and 5.1 count as the same zoom, 5.0 and 5.3 don't. Without a camera both are 0,
    // which is the same too.
    const bool sameZoom = std::abs(OrthographicSize() - _lastOrthographicSize) < 0.2f;
    Play(m_sequenceBattleStart, Value::Of({{"AnimZoom", sameZoom}}).AsDictionary());
}

void BattleSystem::PlayEpicSound() const
{
    std::vector<std::shared_ptr<Unit>> heroes;
    std::ranges::copy_if(Unit::m_allUnits, std::back_inserter(heroes),
                         [](const auto& p_unit) { return p_unit->m_team == TeamPlayer::Active && p_unit->m_unitData->m_isHero; });
    if (heroes.empty())
        return;
    // The list must not be empty here, and the upper end of the range has to be exclusive, since
    // the number is used as an index. If the chosen hero has no sound, no other hero is tried.
    const Unit& hero = *heroes[static_cast<std::size_t>(Random::Decor::Range(0, static_cast<int>(heroes.size())))];
    if (!hero.m_unitData->m_soundEpic.empty())
        AudioGlobalEmitter::PostEvent(hero.m_unitData->m_soundEpic, hero.m_transform.Get());
}

// --- Fleeing and giving up ---

void BattleSystem::Flee()
{
    if (_status != BattleStatus::WaitingLanding && _status != BattleStatus::InBattle)
        return;
    // A practice ends without a question.
    if (Session::Practice())
        return ConfirmFlee({});
    SceneObject* popup = PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupConfirmFlee"), BlurMode::NoBlur, false, false);
    if (const PopupTexts* texts = popup ? popup->GetComponentInChildren<PopupTexts>() : nullptr; texts && texts->m_text)
        texts->m_text->m_text = Quorvel::LanguageManager::GetStringForKey(
            BattleResult::CurrentType() == BattleType::ConquestPVP ? "battleflee.text" : "battleflee.textNoDefeat");
}

void BattleSystem::ConfirmFlee(const Quorvel::Notification&)
{
    // The battle runs on behind the question, and may have ended meanwhile.
    if (_status != BattleStatus::WaitingLanding && _status != BattleStatus::InBattle)
        return;
    // Read before the command is added, because the command ends the battle and with it this
    // status.
    _fleeBeforeStart = _status == BattleStatus::WaitingLanding;
    const bool isActive = Session::State() == UserState::PlayingActive;
    // The side that flees loses: a fleeing attacker gives ActiveLose, a fleeing defender
    // ActiveWin.
    const auto result = Defeat(isActive ? BattleStatus::ActiveLose : BattleStatus::ActiveWin);
    CommandSystem::AddCommand(std::make_shared<CommandBattleEnd>(result, !_fleeBeforeStart && !Session::Practice()), true);
}

void BattleSystem::GiveUp(const Quorvel::Notification&)
{
    // Looping over a copy keeps the loop valid if a change of owner alters the list.
    const auto points = Objective::m_allObjectives;
    for (const Ref<Objective>& point : points)
        if (point)
            point->SetOwner(ObjectiveOwner::PlayerPassive, true);
    _startsOverOnExit = true; // the game has booked the battle, but the server hasn't: losses and unlocks must go back
    // Shows the popup without delay and sends no request. The points were handed over first, so
    // the scene agrees with a defeat that has none secured.
    End(Defeat(BattleStatus::ActiveLose), true, false, 0);
}
