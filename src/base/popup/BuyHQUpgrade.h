/*
 * Ties the shared upgrade popup to one storage by overriding what the base class asks for: the
 * building, the request and the drawing.
 */
#pragma once
// The popup of a storage: how much of its currency it can hold.
#include "base/popup/BuyBuildingUpgrade.h"

class Image;
class Storage;

class BuyHQUpgrade : public BuyBuildingUpgrade
{
public:
    Ref<Text> m_maxStorageLabel, m_maxStorage;
    Ref<Image> m_storageIcon;

    void Start() override { UpdateDisplay(); }

    // Draws nothing by itself: a storage set after Start appears with the next UpdateDisplay.
    void SetStorage(const std::shared_ptr<Storage>& p_storage) { _storage = p_storage; }

protected:
    std::shared_ptr<Building> GetBuilding() const override;
    void SendBuyUpgradeRequest(bool p_completeWithPremium) override;
    void UpdateDisplay() override;

private:
    std::shared_ptr<Storage> _storage;

    BOOST_DESCRIBE_CLASS(BuyHQUpgrade, (BuyBuildingUpgrade), (m_maxStorageLabel, m_maxStorage, m_storageIcon), (), ())
};
