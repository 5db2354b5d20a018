/*
 * Holds a running upgrade and the wanted one it blocks, keeps the crystal price for finishing the
 * running one up to date, and ends it for that price. SetUpgrades must come before Accelerate,
 * which dereferences both upgrades and charges the price computed last.
 */
#include "army/training/PopupAccelerate.h"

#include "base/popup/PremiumShop.h"
#include "core/util/Utils.h"
#include "economy/Upgradable.h"
#include "engine/ui/text/Text.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/BankAccount.h"
#include "session/content/EconomyContent.h"

void PopupAccelerate::SetUpgrades(const std::shared_ptr<Upgradable>& p_running, const std::shared_ptr<Upgradable>& p_wanted)
{
    _running = p_running;
    _wanted = p_wanted;
    UpdatePrice();
}

void PopupAccelerate::Update()
{
    // Without a price label the popup neither refreshes its price nor closes itself.
    if (!m_premiumPrice || !_running)
        return;
    UpdatePrice();
    if (_premiumRequired == 0)
        PopupSystem::ClosePopup(true);
}

void PopupAccelerate::UpdatePrice()
{
    _premiumRequired = EconomyContent::GetPremiumPriceToFinish(*_running);
    if (m_premiumPrice)
        m_premiumPrice->m_text = Quorvel::Utils::GroupNumberSeparated(_premiumRequired);
}

bool PopupAccelerate::IsRunning() const
{
    return _running && _running->Upgrading();
}

bool PopupAccelerate::Accelerate(bool p_tellsServer)
{
    if (!PremiumShop::EnsureBalance(_premiumRequired))
        return false;
    // The agreed price is set before the request is made, and the same number goes to
    // AccelerateBuild.
    Quorvel::RequestManager::SetAgreedPremium(_premiumRequired);
    if (p_tellsServer)
        _running->BatchAccelerateRequest();
    _running->AccelerateBuild(_premiumRequired);
    // If the wanted upgrade can be paid, its request follows at once and sends the batch.
    const Upgrade* const next = _wanted->NextUpgrade();
    // With no next upgrade, or one the player can't pay, the batch goes out here.
    if (p_tellsServer && !(next && BankAccount::Bankable(next->m_price)))
        Quorvel::RequestManager::BatchSend();
    return true;
}
