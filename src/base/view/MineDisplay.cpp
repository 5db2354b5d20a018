/*
 * Ties a place in the camp to the player's mine there, and keeps the harvest button and the miners
 * in step with it. UpdateBuilding looks the mine up and hands it to the base class and the miners.
 * While none is found _mine is null, so the handlers of taps and events check it first. A harvest
 * empties the mine, refreshes the display and then publishes the amount.
 */
#include "base/view/MineDisplay.h"

#include "base/Mine.h"
#include "base/collect/HarvestButtonDisplay.h"
#include "base/popup/BuyMinerUpgrade.h"
#include "base/view/MinerDisplay.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "social/chat/ChatSystem.h"

void MineDisplay::Start()
{
    // Added before the base class starts, because UpdateBuilding, UpdateDisplay and Update use it
    // without a null check.
    _minerDisplay = Owner().AddComponent<MinerDisplay>();
    ResourceBuildingDisplay::Start();
}

// --- Which mine ---

void MineDisplay::UpdateBuilding()
{
    _mine = FindIn(Session::UserCurrent()->m_mines);
    if (_mine)
    {
        _mine->SetInitialized(true);
        _mine->UpdateProduction(); // shows at once what was produced meanwhile
    }
    Bind(_mine);
    _minerDisplay->SetMine(_mine);
}

std::string MineDisplay::GetAnimationUpgradeName() const
{
    // With the name key K, the currency C and index 2 this gives "K_C_2". It is empty while there
    // is no mine or no data for it.
    return _mine && _mine->Data() ? _mine->Data()->m_nameKey + "_" + CurrencyName() + "_" + std::to_string(m_index) : "";
}

bool MineDisplay::CanBuy() const
{
    return IsNextIn(Session::UserCurrent()->m_mines) && ResourceBuildingDisplay::CanBuy();
}

std::optional<Price> MineDisplay::GetBuildingPrice() const
{
    return FirstPriceIn(GlobalDataManager::Data().m_minesData);
}

void MineDisplay::CreateNewBuilding()
{
    const int now = Quorvel::Utils::Timestamp(true); // it produces from now on
    // The mine must be in the player's list before UpdateBuilding, which searches that list to set
    // _mine. UpdateDisplay then works with the new mine.
    Session::UserCurrent()->m_mines.push_back(std::make_shared<Mine>(m_currencyType, m_index, 1, -1, now, ""));
    UpdateBuilding();
    UpdateDisplay(true);
}

// --- Display ---

void MineDisplay::Update()
{
    ResourceBuildingDisplay::Update();
    UpdateHarvestButton();
    _minerDisplay->CheckMineFull();
}

void MineDisplay::UpdateDisplay(bool p_animated)
{
    ResourceBuildingDisplay::UpdateDisplay(p_animated);
    _minerDisplay->MineUpgrade();
    UpdateHarvestButton();
}

void MineDisplay::HandleEvent(const MineUpgradeEvent& p_event)
{
    if (_mine && IsThis(p_event))
        UpgradeEventReceived();
}

void MineDisplay::HandleEvent(const MineCampGenerateEvent& p_event)
{
    if (_mine && IsThis(p_event))
        UpdateDisplay(false);
}

void MineDisplay::UpdateHarvestButton()
{
    if (!_mine || !_mine->AvailableHarvest())
    {
        if (_harvestButton)
            Destroy(&_harvestButton->Owner());
        return;
    }
    // This runs every frame, so the button is created once and afterwards only refreshed.
    if (!_harvestButton)
    {
        _harvestButton = HarvestButtonDisplay::Create(Owner(), [view = Ref(*this)] { view->Harvest(); });
        if (_harvestButton)
            _harvestButton->SetMine(_mine);
    }
    else
        _harvestButton->UpdateDisplay();
}

// --- Taps ---

void MineDisplay::Upgrade()
{
    // ClosePopups is asked first, so a tap while a popup is open closes it and does nothing else,
    // even during the tutorial.
    if (ClosePopups() || !_mine || !Session::UserCurrent()->IsTutorialDone())
        return;
    // While the mine is under construction, a tap leads to the popup even if there is something to
    // harvest.
    if (_mine->CanHarvest() && !_mine->InConstruction())
        Harvest();
    else
        LoadUpgradePopup();
}

void MineDisplay::Harvest()
{
    if (!_mine)
        return;
    if (_mine->CanHarvest())
    {
        ChatSystem::DisplayChat(false); // the coins must be visible
        const Camera* const camera = Camera::Main();
        const SceneObject& from = _harvestButton ? _harvestButton->Owner() : Owner();
        // Taken before the harvest, because UpdateDisplay destroys the button when nothing is left
        // to collect, and the event needs the place where it was.
        const glm::vec3 origin = camera ? camera->WorldToScreen(from.Position()) : glm::vec3(0);
        const int quantity = _mine->Harvest();
        UpdateDisplay(false);
        NotificationSystem::Publish(MineHarvestEvent{origin, quantity, _mine, ""});
    }
    else
    {
        NotificationSystem::Publish(MineHarvestFailedEvent{"", m_currencyType});
        Tutorial::DisplayError(Money::FullKey(m_currencyType), true);
    }
    // Shows a new player how to get more.
    if (MaxMineLevel() == 1)
        LoadUpgradePopup();
}

// The highest level among the player's mines, or 0 if there are none; a mine without a current
// evolution is skipped. With levels 1 and 3 it returns 3 and Harvest opens no popup, with 1 and 1
// it returns 1 and the popup follows.
int MineDisplay::MaxMineLevel()
{
    int highest = 0;
    for (const auto& mine : Session::UserCurrent()->m_mines)
        if (mine->EvolutionCurrent())
            highest = std::max(highest, mine->EvolutionCurrent()->m_upgrade.m_level);
    return highest;
}

void MineDisplay::LoadUpgradePopup()
{
    SceneObject* const popup = PopupSystem::CreatePopup(Assets::LoadTemplate("UIPopupUpgradeMine"));
    if (!popup)
        return;
    // The popup gets its mine before it is shown.
    popup->GetComponent<BuyMinerUpgrade>()->SetMine(_mine);
    ShowPopup(*popup, "popup_mine_" + std::to_string(m_index) + "_" + CurrencyName());
}
