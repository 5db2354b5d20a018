/*
 * Takes one attack from the tap to the loaded battle. Start darkens the screen and first saves a
 * changed army; RequestBattle then takes the tax and asks the server, or in the tutorial goes
 * straight to the handler of the answer. OpponentPlanHandler loads a player's plan or a script,
 * and a failure there ends in GiveUp, which clears the current battle and brings the picture back.
 */
#include "world/attack/BattleLaunch.h"

#include "army/Army.h"
#include "core/event/NotificationSystem.h"
#include "core/util/Reading.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "presentation/camera/CameraFade.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "start/ErrorDisplay.h"
#include "world/CampaignStage.h"
#include "world/PVEStageData.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"
#include "world/attack/ConfirmBattleEvent.h"
#include "world/map/WorldmapCampaign.h"

using Quorvel::RequestManager;

namespace
{
constexpr float kFade = 0.2f;

bool TutorialIsDone()
{
    return Session::UserCurrent()->IsTutorialDone();
}
} // namespace

// Tax, type and environment are read once here, so the whole attack works with the same values.
// p_battle must not be null.
BattleLaunch::BattleLaunch(const std::shared_ptr<IBattle>& p_battle, const std::string& p_planId)
    : _battle(p_battle), _planId(p_planId), _tax(p_battle->GetBattleTax()), _type(p_battle->GetBattleType()),
      _environment(GetEnvironment(*p_battle))
{
}

EnvironmentType BattleLaunch::GetEnvironment(const IBattle& p_battle)
{
    const auto& environments = GlobalDataManager::Data().m_environmentType;
    const int location = p_battle.LocationIndex();
    // With 10 environments, places 0 to 9 are known; -1 and 10 both give the forest.
    const bool isKnown = location >= 0 && location < static_cast<int>(environments.size());
    return isKnown ? environments[static_cast<std::size_t>(location)] : EnvironmentType::Forest;
}

void BattleLaunch::Start(bool p_completeWithPremium)
{
    _completeWithPremium = p_completeWithPremium;
    _planEdited = Session::PlanEdited();
    CameraFade::StartFade(FadeMode::Out, true, kFade);
    const auto& army = Session::UserCurrent()->ActiveArmy();
    // The battle request waits for the answer to the save instead of sharing its batch, so a
    // refused save costs no tax and starts no battle.
    if (!TutorialIsDone() || !(army->Refill() || army->Dirty()))
        return RequestBattle();
    RequestManager::BatchEvent("army_update", army->JSON(false, 0, false), Hear(&BattleLaunch::ArmyUpdate));
    RequestManager::BatchSend();
}

std::function<void(const Value&, bool)> BattleLaunch::Hear(Answer p_answer)
{
    // A shared pointer has no ->* operator, hence the call through get(). The captured pointer is
    // what keeps the object alive.
    return FirstAnswer([self = Share(*this), p_answer](const Value& p_reply, bool p_success)
                       { (self.get()->*p_answer)(p_reply, p_success); });
}

void BattleLaunch::ArmyUpdate(const Value& p_reply, bool p_success)
{
    if (p_success)
    {
        // The flags are cleared only once the server has the army, so after a failed save the next
        // attack sends it again.
        const auto& army = Session::UserCurrent()->ActiveArmy();
        army->SetRefill(false);
        army->SetDirty(false);
        return RequestBattle();
    }
    if (p_reply.Has("code"))
        ErrorDisplay::DisplayPopupError(p_reply, false);
    // GiveUp isn't needed here: no battle is set and no tax is taken yet, so only the fade has to
    // be undone.
    CameraFade::StartFade(FadeMode::In, true, kFade);
}

// --- The start ---

void BattleLaunch::RequestBattle()
{
    // This has to come before either branch, because OpponentPlanHandler treats a missing current
    // battle as a failure.
    Session::SetBattleCurrent(_battle);
    if (!TutorialIsDone())
        return StartWithoutServer();
    Session::UserCurrent()->Bank().Sub(_tax);
    SendRequest();
}

/// Starts a battle of the tutorial. Fails for targets other than campaign stages and outposts without an owner.
void BattleLaunch::StartWithoutServer()
{
    if (_type == BattleType::ConquestPVE)
        Session::SetGameId({});
    OpponentPlanHandler({}, _type == BattleType::ConquestPVE || _type == BattleType::Campaign);
}

void BattleLaunch::SendRequest()
{
    const char* request = "";
    Value data = Value::NewDictionary();
    // The type decides what _planId means: a plan's id, an outpost's key or a scripted opponent's
    // key. A campaign stage is sent by its ordering instead, and PVEPassive has no case of its
    // own, so it goes out as a PVE raid.
    switch (_type)
    {
    case BattleType::RaidPVP:
        request = "raid_pvp_start_battle";
        data.Set("battle_plan_id", _planId);
        break;
    case BattleType::Campaign:
        request = "campaign_start_battle";
        data.Set("stage_index", std::static_pointer_cast<CampaignStage>(_battle)->m_ordering);
        break;
    case BattleType::ConquestPVP:
    case BattleType::ConquestPVE:
        request = _type == BattleType::ConquestPVP ? "conquest_pvp_start_battle" : "conquest_pve_start_battle";
        data.Set("outpost_name_key", _planId);
        break;
    default:
        request = "raid_pve_start_battle";
        data.Set("stage_name_key", _planId);
    }
    if (_completeWithPremium)
        data.Set("complete_with_premium", true);
    RequestManager::BatchEvent(request, data, Hear(&BattleLaunch::OpponentPlanHandler));
    RequestManager::BatchEvent("user_money_get");
    RequestManager::BatchSend();
}

// --- The answer ---

void BattleLaunch::OpponentPlanHandler(const Value& p_reply, bool p_success)
{
    // The battle may have been cleared while the request was under way; then even a successful
    // answer is given up.
    if (!p_success || !Session::BattleCurrent())
        return GiveUp(p_reply);
    Session::SetEnvironment(_environment);
    // Published before the opponent is loaded, so this event goes out even for an attack that then
    // fails in LoadOpponent.
    NotificationSystem::Publish(ConfirmBattleEvent{Session::GameId(), _tax});
    if (_type == BattleType::Campaign)
        WorldmapCampaign::ForceZoom = true;
    if (!LoadOpponent())
        GiveUp({});
}

/// Loads the battle. Returns false without a valid opponent.
bool BattleLaunch::LoadOpponent()
{
    const bool isPlayer = _type == BattleType::RaidPVP || _type == BattleType::ConquestPVP;
    return isPlayer ? LoadPlayersPlan() : LoadScript();
}

bool BattleLaunch::LoadPlayersPlan()
{
    const auto opponent = Session::OpponentArmyCurrent();
    if (!opponent || !opponent->m_map)
        return false;
    opponent->m_id = _planId;
    // The loop runs over a copy of the list, because RemoveOldBattle erases from the original and
    // would invalidate its iterators.
    if (_type == BattleType::RaidPVP)
        for (const auto& stage : std::vector(StagesContainer::PVPStages()))
            if (stage->m_id == _planId)
                StagesContainer::RemoveOldBattle(stage);
    Session::LoadOpponentPlan();
    return true;
}

bool BattleLaunch::LoadScript()
{
    const auto script = Session::PVEStageDataCurrent();
    if (!script)
        return false;
    // For an outpost without an owner the army is built here, for the passive side, and has to be
    // set as the opponent before the plan is loaded.
    if (_type == BattleType::ConquestPVE)
    {
        script->Load(TeamPlayer::Passive);
        Session::SetOpponent(script->m_army);
        Session::LoadOpponentPlan();
    }
    else
        Session::LoadOpponentPVE();
    // Checked only after loading, because Load sets m_army and leaves it null when the plan can't
    // be read.
    return script->m_army && script->m_army->m_map;
}

/// Ends a failed attack. Requests the money again, because the tax was already taken.
void BattleLaunch::GiveUp(const Value& p_reply)
{
    // An outdated target has its own message, another code gets the general popup, and a reply
    // without a code shows nothing.
    const auto code = Reading::TryInteger(p_reply, "code");
    if (code == FailureCode::Outdated)
        Tutorial::DisplayError("battlepopup.outdated", true);
    else if (code)
        ErrorDisplay::DisplayPopupError(p_reply, false);
    CameraFade::StartFade(FadeMode::In, true, kFade);
    Session::SetBattleCurrent(nullptr);
    Session::SetPassiveArmyCurrentlyEdited(_planEdited);
    // A conquest ends here with a sync of the league; the money request and the map sync below
    // serve the other types.
    if (IsConquest())
        return Session::SyncLeague({}, true);
    RequestManager::BatchEvent("user_money_get");
    Session::SyncWorldmap();
}
