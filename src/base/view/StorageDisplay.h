#pragma once
// A storage in the camp, with a sign when the bank is full of its currency.
#include "base/view/ResourceBuildingDisplay.h"

class Storage;

class StorageDisplay : public ResourceBuildingDisplay,
                       public Hears<StorageDisplay, StorageUpgradeEvent>
{
public:
    void Update() override;
    void HandleEvent(const StorageUpgradeEvent& p_event);

    /// Called by a tap.
    void Upgrade();

protected:
    std::string GetBuildingType() const override { return "storage"; }
    void UpdateBuilding() override;
    std::string GetAnimationUpgradeName() const override;
    std::optional<Price> GetBuildingPrice() const override;
    void CreateNewBuilding() override;
    bool CanBuy() const override;
    bool IsUnlocked() const override { return _storage || ResourceBuildingDisplay::IsUnlocked(); }

private:
    void UpdateStorageFullDisplay();

    std::shared_ptr<Storage> _storage;
    Ref<SceneObject> _storageFull; ///< sign that the bank is full; none while this storage is upgraded

    BOOST_DESCRIBE_CLASS(StorageDisplay, (ResourceBuildingDisplay), (Upgrade), (), ())
};
