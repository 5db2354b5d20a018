/*
 * Fits the general building view to the camp of one kind of unit, m_unit. The camp is looked up in
 * the User and bound again after a purchase or a sign-in, and events are matched by their unit.
 * Training begins with a generated unit and ends with its level-up sequence, a new spot and a
 * refill of the active army. Update also shows the training time left, and Upgrade opens the popup
 * for the camp's next level.
 */
#include "base/view/CampDisplay.h"

#include "army/FillSquadSystem.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "base/popup/BuyCampUpgrade.h"
#include "base/spot/CampSpot.h"
#include "base/spot/SpotCollection.h"
#include "base/view/TrainingLoaderDisplay.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/unit/Unit.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

void CampDisplay::UpdateBuilding()
{
    const auto& camps = Session::UserCurrent()->m_camps;
    // A camp without data is passed over. Without a match, the bound building becomes null, which
    // puts the place up for sale if the unit is unlocked.
    const auto own = std::ranges::find_if(camps, [this](const auto& p_camp) { return p_camp->Data() && p_camp->Data()->m_unit == m_unit; });
    _camp = own == camps.end() ? nullptr : *own;
    Bind(_camp);
}

std::string CampDisplay::GetAnimationUpgradeName() const
{
    return _camp ? _camp->GetNameKey() : "";
}

bool CampDisplay::IsUnlocked() const
{
    return m_unit && Session::UserCurrent()->IsUnlocked(m_unit);
}

bool CampDisplay::IsHere(const std::shared_ptr<UnitData>& p_unit) const
{
    // Outside EditingActive, purchase and training events are ignored even for this unit.
    return Session::State() == UserState::EditingActive && p_unit == m_unit;
}

void CampDisplay::HandleEvent(const CampBuyEvent& p_event)
{
    if (!IsHere(p_event.m_unit))
        return;
    // The new camp is in the User by now, but _camp is still null. It has to be found before the
    // display reads its level.
    UpdateBuilding();
    UpdateDisplay(true);
}

void CampDisplay::HandleEvent(const CampUpgradeEvent& p_event)
{
    // The user state isn't checked here, because UpgradeEventReceived stores an upgrade that can't
    // be shown yet.
    if (_camp && p_event.m_camp->Data() && p_event.m_camp->Data()->m_unit == m_unit)
        UpgradeEventReceived();
}

// --- Training ---

void CampDisplay::HandleEvent(const CampTrainingBeginEvent& p_event)
{
    if (IsHere(p_event.m_unit))
        DeploymentSystem::GenerateUnit(m_unit, TeamPlayer::Active, nullptr, true, false);
}

void CampDisplay::HandleEvent(const CampTrainingEndEvent& p_event)
{
    if (!IsHere(p_event.m_unit))
        return;
    // The training spot lets go before LinkToSpot sends the unit on. Otherwise two spots would
    // hold the same unit.
    if (CampSpot* const ground = m_spotCollection ? m_spotCollection->SpotTraining() : nullptr)
        ground->Release();
    const auto isRookie = [this](const auto& p_each) { return p_each->m_unitData == m_unit && p_each->IsRookie(); };
    // One event ends the training of one unit, the first rookie of this kind in the list. Without
    // a rookie, the army isn't refilled either.
    const auto found = std::ranges::find_if(Unit::m_allUnits, isRookie);
    if (found == Unit::m_allUnits.end())
        return;
    const auto rookie = *found;
    rookie->PlaySequence(GlobalDataManager::Data().m_sequenceLevelUp);
    // With false, the unit gets a free normal spot, or goes to the door when there is none.
    if (m_spotCollection)
        m_spotCollection->LinkToSpot(rookie, false);
    FillSquadSystem::FillActiveArmy();
}

void CampDisplay::Update()
{
    BuildingDisplay::Update();
    UpdateTrainingLoader();
}

void CampDisplay::UpdateTrainingLoader()
{
    const auto stock = _camp ? _camp->Stock() : nullptr;
    const auto level = _camp ? _camp->EvolutionCurrent() : nullptr;
    // Without a camp, stock or level, the time is 0, which removes the loader below.
    const double left = stock && level ? stock->TrainingTimeLeft() : 0;
    if (left <= 0)
    {
        if (_trainingDisplay)
            Destroy(&_trainingDisplay->Owner());
        return;
    }
    if (!_trainingDisplay)
        _trainingDisplay = TrainingLoaderDisplay::Create(Owner());
    if (_trainingDisplay)
        _trainingDisplay->SetProgress(left, level->m_productionRate);
}

// --- Buying ---

std::shared_ptr<CampData> CampDisplay::Kind() const
{
    return GlobalDataManager::Data().m_campDataBase->CampOf(m_unit);
}

std::shared_ptr<Sprite> CampDisplay::GetBuyButtonSprite() const
{
    return m_unit ? m_unit->ImageFull() : nullptr;
}

std::optional<Price> CampDisplay::GetBuildingPrice() const
{
    const auto kind = Kind();
    // The first entry is the level that a new camp starts with, so its price is the price of the
    // camp. Without a price, Buy refuses.
    return kind && !kind->m_evolutions.empty() ? std::optional(kind->m_evolutions.front()->m_upgrade.m_price) : std::nullopt;
}

void CampDisplay::CreateNewBuilding()
{
    const auto kind = Kind();
    if (!kind)
        return;
    const auto user = Session::UserCurrent();
    const auto camp = std::make_shared<Camp>(kind->m_nameKey, 1, -1);
    user->m_camps.push_back(camp);
    // The roster starts with a count of 0 for this unit. RefillCamp comes last, when the camp, the
    // stock and the unit's levels are in place.
    user->UnitRoster()->SetStock(m_unit, 0, -1);
    UnitEvolutionsContainer::ParseUnitEvolutions(m_unit, {}); // the levels that every new unit has
    camp->RefillCamp();
}

void CampDisplay::SendBuyNotification()
{
    // CreateNewBuilding adds no camp without a kind, so neither the event nor the request goes out
    // then.
    if (Kind())
        NotificationSystem::Publish(CampBuyEvent{m_unit});
}

void CampDisplay::SendBuyRequest()
{
    if (const auto kind = Kind())
        SendBuy("camps_buy", Value::Of({{"name_key", kind->m_nameKey}}));
}

// --- Taps ---

bool CampDisplay::CanOpen() const
{
    const TutorialState state = Session::UserCurrent()->TutoState();
    // During the tutorial, the popup opens only in the upgrade step and only until the upgrade has
    // begun: under construction or from level 2 on, a tap opens nothing.
    return _camp && (state == TutorialState::Done ||
                     (state == TutorialState::Step09_UpgradePeasants && !_camp->InConstruction() && GetCurrentBuildingLevel() <= 1));
}

void CampDisplay::Upgrade()
{
    // ClosePopups runs first, so a tap closes open popups even if this camp can't be opened. Such
    // a tap does nothing else.
    if (ClosePopups() || !CanOpen())
        return;
    SceneObject* const popup = PopupSystem::CreatePopup(Assets::LoadTemplate("UIPopupUpgradeCamp"));
    if (!popup)
        return;
    // The popup gets its camp before it is shown.
    popup->GetComponent<BuyCampUpgrade>()->Init(_camp);
    ShowPopup(*popup, Owner().Name());
}
