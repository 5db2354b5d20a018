#include "army/training/PopupAccelerateHero.h"

#include "army/UnitData.h"
#include "army/UnitEvolution.h"
#include "army/card/OptionalParts.h"
#include "base/popup/PremiumShop.h"
#include "core/language/LanguageManager.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "services/shop/ItemShopSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/EconomyContent.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

std::string PopupAccelerateHero::GetLocalizedName(const UnitData& p_unitData)
{
    return p_unitData.m_isHero ? p_unitData.LocalizedName() : p_unitData.LocalizedNamePlural();
}

void PopupAccelerateHero::UpdateFor(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining,
                                    const std::shared_ptr<UnitEvolution>& p_evolutionToTrain, bool p_isSameHero)
{
    _evolutionInTraining = p_evolutionInTraining;
    _evolutionToTrain = p_evolutionToTrain;
    Write(m_text, LanguageManager::GetStringForKey(p_isSameHero ? "common.otheralreadytraining.samehero" : "common.otheralreadytraining",
                                                   {{"[UNIT_NAME]", GetLocalizedName(*p_evolutionInTraining->UnitData())}}));
    UpdatePrice();
}

void PopupAccelerateHero::UpdateForFeature(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining,
                                           const std::shared_ptr<UnitEvolution>& p_evolutionToTrain)
{
    UpdateFor(p_evolutionInTraining, p_evolutionToTrain, false);
    Write(m_text2, LanguageManager::GetStringForKey("common.otheralreadytraining.2circles"));
}

void PopupAccelerateHero::Update()
{
    if (!m_premiumPrice || !_evolutionInTraining)
        return;
    UpdatePrice();
    if (_premiumRequired == 0)
        PopupSystem::ClosePopup(true);
}

void PopupAccelerateHero::UpdatePrice()
{
    // A line that has just reached its highest level has no next one to ask.
    const UnitEvolution& other = *_evolutionInTraining;
    const auto next = other.Upgrading() ? other.NextEvolution() : nullptr;
    _premiumRequired =
        next ? EconomyContent::GetPremiumPriceForTime(static_cast<int>(other.UpgradeTimeLeft()), next->m_upgrade.m_duration) : 0;
    Write(m_premiumPrice, std::to_string(_premiumRequired));
}

void PopupAccelerateHero::OnBuyButtonClick()
{
    PopupSystem::ClosePopup(true);
    if (!_evolutionInTraining || !_evolutionInTraining->Upgrading())
        return;
    if (!PremiumShop::EnsureBalance(_premiumRequired))
        return;
    const bool tellsServer = Session::UserCurrent()->TutoState() == TutorialState::Done;
    if (tellsServer)
        _evolutionInTraining->BatchAccelerateRequest();
    _evolutionInTraining->AccelerateBuild(_premiumRequired);
    // Otherwise it leaves together with the request for the training that follows now.
    const auto next = _evolutionToTrain->NextEvolution();
    if (tellsServer && !(next && BankAccount::Bankable(next->m_upgrade.m_price)))
        Quorvel::RequestManager::BatchSend();
    OnAccelerate.Run();
}

void PopupAccelerateHero::OnBuyFeatureClick()
{
    ItemShopSystem::OpenItemShop();
}
