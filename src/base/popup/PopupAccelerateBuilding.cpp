#include "base/popup/PopupAccelerateBuilding.h"

#include "base/Building.h"
#include "base/popup/PremiumShop.h"
#include "core/language/LanguageManager.h"
#include "engine/object/World.h"
#include "engine/ui/text/Text.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/BankAccount.h"
#include "session/content/EconomyContent.h"

void PopupAccelerateBuilding::UpdateFor(const std::shared_ptr<Building>& p_buildingInConstruction,
                                        const std::shared_ptr<Building>& p_building)
{
    _buildingInConstruction = p_buildingInConstruction;
    _buildingToUpgrade = p_building;
    if (m_text)
        m_text->m_text = Quorvel::LanguageManager::GetStringForKey(
            "common.otheralreadyupgrading", {{"[BUILDING1]", p_buildingInConstruction->GetName()}, {"[BUILDING2]", p_building->GetName()}});
    UpdatePrice();
}

void PopupAccelerateBuilding::Update()
{
    if (!m_premiumPrice || !_buildingInConstruction)
        return;
    UpdatePrice();
    if (_premiumRequired == 0)
        PopupSystem::ClosePopup(true);
}

void PopupAccelerateBuilding::UpdatePrice()
{
    // A building that has just reached its highest level has no next one to ask.
    const Building& other = *_buildingInConstruction;
    const auto next = other.InConstruction() ? other.EvolutionNext() : nullptr;
    _premiumRequired =
        next ? EconomyContent::GetPremiumPriceForTime(static_cast<int>(other.BuldingTimeLeft()), next->m_upgrade.m_duration) : 0;
    if (m_premiumPrice)
        m_premiumPrice->m_text = std::to_string(_premiumRequired);
}

void PopupAccelerateBuilding::OnBuyButtonClick()
{
    if (_buildingInConstruction && _buildingInConstruction->InConstruction())
    {
        if (!PremiumShop::EnsureBalance(_premiumRequired))
            return;
        _buildingInConstruction->BatchAccelerateRequest();
        _buildingInConstruction->AccelerateBuild(_premiumRequired);
        // Otherwise it leaves together with the request for the upgrade that follows now.
        const auto next = _buildingToUpgrade->EvolutionNext();
        if (next && !BankAccount::Bankable(next->m_upgrade.m_price))
            Quorvel::RequestManager::BatchSend();
    }
    PopupSystem::ClosePopup(true);
    OnAccelerate.Run();
}
