/*
 * Ties a place in the camp to the player's storage of the same currency and slot, if there is one.
 * UpdateBuilding keeps it in _storage, and the upgrade, the unlock test and the full sign all
 * depend on that pointer.
 */
#include "base/view/StorageDisplay.h"

#include "base/Storage.h"
#include "base/TimerBuildingSystem.h"
#include "base/popup/BuyHQUpgrade.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

void StorageDisplay::UpdateBuilding()
{
    _storage = FindIn(Session::UserCurrent()->m_storages);
    Bind(_storage);
}

std::string StorageDisplay::GetAnimationUpgradeName() const
{
    return "storage_" + CurrencyName() + "_" + std::to_string(m_index);
}

bool StorageDisplay::CanBuy() const
{
    // Slots are filled in order: with one storage of this currency, slot 1 passes as 1 >= 1, but
    // slot 2 must wait.
    return IsNextIn(Session::UserCurrent()->m_storages) && ResourceBuildingDisplay::CanBuy();
}

std::optional<Price> StorageDisplay::GetBuildingPrice() const
{
    return FirstPriceIn(GlobalDataManager::Data().m_storagesData);
}

void StorageDisplay::CreateNewBuilding()
{
    const auto user = Session::UserCurrent();
    user->m_storages.push_back(std::make_shared<Storage>(m_currencyType, m_index, 1, -1));
    user->Bank().UpdateMax(m_currencyType);
    // Finds the new storage only because it is already in the user's list.
    UpdateBuilding();
    UpdateDisplay(true);
}

void StorageDisplay::Update()
{
    ResourceBuildingDisplay::Update();
    UpdateStorageFullDisplay();
}

void StorageDisplay::HandleEvent(const StorageUpgradeEvent& p_event)
{
    if (_storage && IsThis(p_event))
        UpgradeEventReceived();
}

void StorageDisplay::UpdateStorageFullDisplay()
{
    const bool isFull =
        _storage && _storage != TimerBuildingSystem::m_buildingUpgrading && Session::UserCurrent()->Bank().IsFull(m_currencyType);
    // This runs in each update, so a sign is made only while there is none; otherwise they would
    // pile up.
    if (!isFull)
        Destroy(_storageFull.Get());
    else if (!_storageFull)
        _storageFull = Instantiate(*Assets::LoadTemplate("CampStorageFullPopup"), &Owner());
}

void StorageDisplay::Upgrade()
{
    // A tap that closes popups does nothing else.
    if (ClosePopups() || !_storage || !Session::UserCurrent()->IsTutorialDone())
        return;
    SceneObject* const popup = PopupSystem::CreatePopup(Assets::LoadTemplate("UIPopupUpgradeHQ"));
    if (!popup)
        return;
    popup->GetComponent<BuyHQUpgrade>()->SetStorage(_storage);
    ShowPopup(*popup, "popup_storage_" + std::to_string(m_index) + "_" + CurrencyName());
}
