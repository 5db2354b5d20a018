/*
 * Shows a storage's icon and its capacity with the gain of the next level, and requests that
 * level. Without a storage UpdateDisplay leaves at once, and the base class's part is skipped too.
 */
#include "base/popup/BuyHQUpgrade.h"

#include "base/Storage.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"

#include <boost/describe/enum_to_string.hpp>

std::shared_ptr<Building> BuyHQUpgrade::GetBuilding() const
{
    return _storage;
}

void BuyHQUpgrade::UpdateDisplay()
{
    if (!_storage)
        return;
    m_storageIcon->m_sprite = SpriteCollection::Get("unlock.building." + _storage->GetNameKey());
    m_maxStorageLabel->m_text = Quorvel::LanguageManager::GetStringForKey("camp.hq.label");
    if (const auto current = _storage->EvolutionCurrent())
    {
        // At the last level current is compared with itself, so the capacity appears without an
        // increase.
        const auto next = _storage->EvolutionNext() ? _storage->EvolutionNext() : current;
        m_maxStorage->m_text = GetIncreaseString(current->m_storageCapacity, next->m_storageCapacity);
    }
    BuyBuildingUpgrade::UpdateDisplay();
}

void BuyHQUpgrade::SendBuyUpgradeRequest(bool p_completeWithPremium)
{
    // Type and index go together to say which storage is meant. No next level means no request.
    if (_storage && _storage->EvolutionNext())
        SendUpgrade("storages_upgrade",
                    Value::Of({{"level", _storage->EvolutionNext()->m_upgrade.m_level},
                               {"resource_type", boost::describe::enum_to_string(_storage->m_type, "")},
                               {"index", _storage->Index()}}),
                    p_completeWithPremium);
}
