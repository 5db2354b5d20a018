/*
 * Handles the buttons with which the player confirms an attack. SetBattle makes the BattleLaunch
 * that the other methods read, and Start needs it already there to show the button for plans.
 * Launch checks the tutorial step, the warning, the army and the tax in this order before the
 * attack begins. The other buttons lead to the plan editor and the camp, or switch to the latest
 * state of an outpost.
 */
#include "world/attack/ConfirmBattle.h"

#include "army/Army.h"
#include "base/popup/PopupMissingResources.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/pool/Prefabs.h"
#include "engine/content/Assets.h"
#include "engine/object/SceneObject.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "world/CampaignStage.h"
#include "world/Map.h"
#include "world/Outpost.h"
#include "world/OutpostData.h"
#include "world/StagesContainer.h"
#include "world/attack/BattleLaunch.h"
#include "world/attack/ConfirmBattleDisplay.h"
#include "world/map/WorldMapPopup.h"
#include "world/outpost/OutpostStatus.h"

#include <algorithm>

namespace
{
constexpr int kFewSquads = 2;

bool MayAttack(TutorialState p_state)
{
    constexpr TutorialState kStates[] = {TutorialState::Step02_CampaignHero, TutorialState::Step03_Worldmap,
                                         TutorialState::Step04_ActiveCapture, TutorialState::Step10_CampaignTroop, TutorialState::Done};
    return std::ranges::count(kStates, p_state) > 0;
}

bool CanEditPlans()
{
    return std::ranges::count(Session::UserCurrent()->OptionsUnlocked(), "editplans") > 0;
}

/// Whether the campaign has reached the target's place. Later places are under clouds.
bool IsReached(const IBattle& p_battle)
{
    // With the campaign at place 7, targets at 7 or lower are reached and one at 8 isn't. Without
    // a current stage, every place counts as reached.
    const auto& stage = Session::CampaignCurrent();
    return !stage || stage->LocationIndex() >= p_battle.LocationIndex();
}
} // namespace

void ConfirmBattle::Start()
{
    if (m_editPlan)
        m_editPlan->SetActive(_launch && _launch->IsConquest() && CanEditPlans() && IsReached(*_launch->Battle()));
}

void ConfirmBattle::SetBattle(const std::string& p_planId, const std::shared_ptr<IBattle>& p_battle)
{
    // Replaces the launch instead of changing it, so an attack that is already under way keeps its
    // own target and tax.
    _launch = std::make_shared<BattleLaunch>(p_battle, p_planId);
}

// --- The attack ---

void ConfirmBattle::Launch(bool p_completeWithPremium)
{
    const auto user = Session::UserCurrent();
    if (!_launch || !MayAttack(user->TutoState()))
        return;
    AudioGlobalEmitter::PostEvent("UI_AttackPlace");
    // The first tap only plays the warning and leaves the popup open. The flag stays set, even
    // after another SetBattle, so the next tap goes on to the attack.
    if (NeedsAlert())
    {
        _alertDisplayed = true;
        SequenceSystem::PlaySequence(m_sequenceAlert, nullptr, this, &Owner(), nullptr);
        return;
    }
    // The army comes first, because BattleLaunch::Start uses it. The tax isn't checked in the
    // tutorial, where RequestBattle takes none, nor when premium currency covers what is missing.
    if (!user->HasActiveArmy())
        PopupSystem::CreateAndShowPopup(Prefabs::PopupNeedActiveArmy(), BlurMode::Normal, false, false);
    else if (user->IsTutorialDone() && !p_completeWithPremium && !BankAccount::Bankable(_launch->Tax()))
        OfferMissingResources();
    else
        _launch->Start(p_completeWithPremium);
    WorldMapPopup::ClosePoiPopup();
}

bool ConfirmBattle::NeedsAlert() const
{
    const bool isAgainstPlayer = _launch->Type() == BattleType::RaidPVP || _launch->Type() == BattleType::ConquestPVP;
    // A player with 2 squads is warned, one with 3 isn't.
    return isAgainstPlayer && !_alertDisplayed && Session::UserCurrent()->NbTurtleUnlocked() <= kFewSquads;
}

void ConfirmBattle::OfferMissingResources() const
{
    SceneObject* const object = PopupSystem::CreatePopup(Assets::LoadTemplate("UIPopupBuyMissingResources"));
    if (!object)
        return;
    auto& popup = *object->GetComponent<PopupMissingResources>();
    // The callback holds the launch and not this component, because Launch closes the popup right
    // after the offer is made.
    popup.OnBuy.Add(
        [launch = _launch]
        {
            AudioGlobalEmitter::PostEvent("UI_AttackPlace");
            launch->Start(true);
        });
    popup.UpdateMissingResources(_launch->Tax(), MissingResourcesType::Battle, _launch);
    PopupSystem::ShowPopup(object, BlurMode::Normal, false, false);
}

// --- The other buttons ---

void ConfirmBattle::OpenPlan()
{
    // Only a conquest target leads to a plan; for a raid or a campaign stage the map stays null
    // and the button does nothing.
    const auto map = _launch && _launch->IsConquest() ? Session::FindMap(_launch->Battle()->GetMapName()) : nullptr;
    if (!map)
        return;
    Session::UserCurrent()->SetIndexPlan(map, 0); // the editor marks the selected plan
    // Without a first plan for this map, a new army is added to the user's plans and opened in its
    // place.
    if (const std::shared_ptr<Army> first = User::GetPlan(map->m_nameKey, 0))
        return Session::LoadUserOutpost(first);
    CameraFade::StartFade(FadeMode::Out, true, 0.2f);
    const auto plan = std::make_shared<Army>(map);
    User::AddPlan(plan);
    Session::LoadUserOutpost(plan);
}

void ConfirmBattle::OpenCamp()
{
    const auto user = Session::UserCurrent();
    if (!user->IsTutorialDone())
        return;
    user->SetShouldOpenTent(true);
    Session::LoadUserCamp();
}

void ConfirmBattle::OnDisableClick()
{
    // The cast gives null for a target that isn't an outpost, and the method then ends without a
    // message.
    const auto shown = _launch ? std::dynamic_pointer_cast<Outpost>(_launch->Battle()) : nullptr;
    // While the popup is open, replies replace all outposts.
    const auto outpost = shown && shown->Data() ? StagesContainer::OutpostOn(shown->Data()->m_map) : nullptr;
    if (!outpost)
        return;
    if (!outpost->CanAttack())
        return Tutorial::DisplayError(OutpostStatus(*outpost, StatusOrder::RecentFirst), true);
    // The old launch still holds the replaced outpost with its tax and type, so a new one is made
    // before the display is updated.
    SetBattle(outpost->GetMapName(), outpost);
    if (auto* const display = GetComponent<ConfirmBattleDisplay>())
        display->SetBattle(outpost, true);
}
