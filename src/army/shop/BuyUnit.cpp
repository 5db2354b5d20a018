/*
 * Sells the hero of a popup and adds it to the roster at once. Open shows the card and hands the
 * hero to Init, which prepares the button. Buy checks the lock, then the heroes kept for the
 * lessons, then the balance, and ends in an error, the premium shop, a question or ConfirmBuy.
 * ConfirmBuy tells the server, closes the shop, charges, adds the hero and publishes the event;
 * these steps depend on the lesson's state and on the open popups, so their order matters.
 */
#include "army/shop/BuyUnit.h"

#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "army/shop/BuyHeroEvent.h"
#include "base/popup/PopupConfirmSpendPremium.h"
#include "base/popup/PremiumShop.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/widget/OptionalParts.h"
#include "net/RequestManager.h"
#include "presentation/look/MaterialCollection.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "services/ScreenView.h"
#include "services/analytics/GAKey.h"
#include "session/BuyHandler.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "session/content/UnitContent.h"
#include "start/AutoLogout.h"
#include "start/ErrorDisplay.h"
#include "world/CampaignStage.h"

#include <algorithm>

using namespace OptionalParts;
using Quorvel::LanguageManager;
using Quorvel::RequestManager;

namespace
{
// These names are used both to ask whether a lesson is completed and to complete it, so the two
// uses must agree.
constexpr const char* kFirstLesson = "hero_shop_first_purchase";
constexpr const char* kSecondLesson = "hero_shop_second_purchase";

/// The stage to win before the next purchase; null when there is none. Each of the shop's two lessons sells a hero, so the last two
/// available heroes are kept for the lessons.
std::shared_ptr<CampaignStage> StageToWinFirst()
{
    // After both lessons, no hero has to be kept back.
    if (Tutorial::TutorialCompleted(kFirstLesson) && Tutorial::TutorialCompleted(kSecondLesson))
        return nullptr;
    const auto& units = Session::AllUnits();
    // Recruited heroes are counted here too, as long as they are available and unlocked; they are
    // subtracted below.
    const auto available = std::ranges::count_if(units,
                                                 [](const auto& p_unit) {
                                                     return p_unit->m_isHero && p_unit->m_availability == UnitData::Availability::Yes &&
                                                            Session::UserCurrent()->IsUnlocked(p_unit);
                                                 });
    // With 5 available heroes and 3 recruited, 2 are left, so the next purchase waits while the
    // first lesson's stage is ahead. With 3 left, it may go on. Both numbers are signed, so a
    // roster with more heroes than were counted gives a negative result, which still counts as too
    // few.
    const auto left = available - std::ssize(Session::UserCurrent()->UnitRoster()->Heroes());
    const auto& current = Session::CampaignCurrent();
    // The comparison includes equality: a player who stands at the stage itself still has to win
    // it. Without a current campaign stage, nothing is ahead and nothing is blocked.
    const auto isAhead = [&current](const auto& p_stage) { return p_stage && current && current->m_ordering <= p_stage->m_ordering; };
    if (const auto first = CampaignStage::CampaignStageUnlockingFirstHeroShop(); left <= 2 && isAhead(first))
        return first;
    // Reached with 1 hero left once the first stage is behind the player. If both stages are
    // ahead, the first one is named.
    if (const auto second = CampaignStage::CampaignStageUnlockingSecondHeroShop(); left <= 1 && isAhead(second))
        return second;
    return nullptr;
}

/// Whether the hero is free: in a lesson, but outside the shop. Inside, the player pays with the lesson's crystals.
bool CostsNothing()
{
    return Session::UserCurrent()->TutoShop() && !PopupSystem::PopupInStack("hero_shop");
}

/// Handles the reply to "heroes_buy".
RequestHandler TakeBackIfRefused(const std::shared_ptr<UnitData>& p_hero)
{
    return FirstAnswer(AutoLogout::TellFailure(
        [p_hero](const Value& p_reply, bool p_success)
        {
            if (p_success)
                return;
            // Not a stock of 0, which would count as a recruited hero.
            Session::UserCurrent()->UnitRoster()->RemoveStock(p_hero);
            RequestManager::SendEvent("heroes_get"); // perhaps only the reply was lost
            SaveBeforeReload(p_reply);
        }));
}
} // namespace

void BuyUnit::Open(const std::shared_ptr<SceneObject>& p_popup, const std::shared_ptr<UnitData>& p_unit)
{
    if (!p_unit)
        return;
    // The callback captures by reference, so it must run before Open returns. A template without a
    // BuyUnit still shows the hero's card, just without anything to set up for buying.
    UnitDataDisplay::OpenPopup(p_popup, p_unit, false,
                               [&](const SceneObject& p_window)
                               {
                                   if (auto* const shop = p_window.GetComponent<BuyUnit>())
                                       shop->Init(p_unit);
                               });
}

// --- The popup ---

void BuyUnit::Awake()
{
    // Must happen before Init, because ShowButton puts another sprite here for a locked hero.
    if (m_buttonBackground)
        _buttonSprite = m_buttonBackground->m_sprite;
}

void BuyUnit::Init(const std::shared_ptr<UnitData>& p_unit)
{
    _unit = p_unit;
    ScreenView::Log("Hero Recruit", {{GAKey::DimHero, p_unit->m_nameKey}});
    // Adds to the categories that the popup hides already, instead of replacing them.
    if (auto* const popup = GetComponent<Popup>())
        popup->m_hideMenuCategory = popup->m_hideMenuCategory | MenuCategory::FreemiumBars;
    Show(m_button, Session::UserCurrent()->UnitRoster()->NumberOfUnit(p_unit, false) == 0);
    Write(m_buttonLabel, LanguageManager::GetStringForKey("buyhero.button", {{"[UNIT]", p_unit->LocalizedName()}}));
    // Otherwise the label keeps the price that it has.
    if (CostsNothing())
        Write(m_price, "0");
    ShowButton();
}

void BuyUnit::ShowButton()
{
    constexpr Color kLocked{118 / 255.0f, 123 / 255.0f, 143 / 255.0f, 1};
    const bool isUnlocked = Session::UserCurrent()->IsUnlocked(_unit) || !Session::UserCurrent()->IsTutorialDone();
    if (m_buttonBackground)
    {
        m_buttonBackground->m_material = MaterialCollection::Get("UI_Saturate");
        // Both cases set sprite and colour, so another Init with a different hero leaves nothing
        // of the former look.
        m_buttonBackground->m_sprite = isUnlocked ? _buttonSprite : SpriteCollection::Get("button_square_05");
        m_buttonBackground->m_color = isUnlocked ? Color{} : kLocked;
    }
    for (const auto& object : m_unlocked)
        Show(object, isUnlocked);
    for (const auto& object : m_locked)
        Show(object, !isUnlocked);
}

// --- Recruiting ---

void BuyUnit::Buy()
{
    if (!_unit)
        return;
    if (!Session::UserCurrent()->IsUnlocked(_unit))
        return Tutorial::DisplayError(CampaignStage::CampaignLockedString(_unit), false);
    AudioGlobalEmitter::PostEvent("UI_Generic_Light");
    // Comes before any look at the price, so even a player who could pay is sent to the campaign
    // first.
    if (const auto stage = StageToWinFirst())
        return ShowErrorUnlockStage(*stage);
    const Price price = UnitContent::PriceForUnit(_unit->m_nameKey);
    const int premium = price.Value(CurrencyType::Premium);
    // The order of the cases matters. A lesson skips both the balance check and the question.
    // After that, a price that the player can't pay opens the premium shop, a price without
    // premium currency is paid at once, and one of, say, 300 premium asks first.
    if (Session::UserCurrent()->TutoShop())
        ConfirmBuy();
    else if (!BankAccount::Bankable(price))
        PremiumShop::Open();
    else if (premium < 1)
        ConfirmBuy();
    else
        AskForPremium(premium);
}

void BuyUnit::ShowErrorUnlockStage(const CampaignStage& p_stage) const
{
    auto* const popup = ErrorDisplay::ShowErrorPopup(BlurMode::Normal, true);
    if (!popup)
        return;
    popup->SetTitleString(LanguageManager::GetStringForKey("tuto.recruit.blockPurchaseTitle"));
    popup->SetErrorString(LanguageManager::GetStringForKey(
        "tuto.recruit.blockPurchaseText",
        {{"[STAGE_NAME]", LanguageManager::GetStringForKey(p_stage.m_nameKey)}, {"[HERO_NAME]", _unit->LocalizedName()}}));
}

void BuyUnit::AskForPremium(int p_price)
{
    auto* const popup = PopupConfirmSpendPremium::Create();
    if (!popup)
        return;
    const std::string title = LanguageManager::GetStringForKey("hero.buy.confirmTitle");
    popup->UpdateWith(p_price, title, LanguageManager::GetStringForKey("hero.buy.confirmText", {{"[HERO_NAME]", _unit->LocalizedName()}}),
                      title);
    // Nothing is sent or charged until the player confirms in that popup.
    popup->OnBuy.Add(this, [this] { ConfirmBuy(); });
}

void BuyUnit::ConfirmBuy()
{
    // Both answers must be taken before anything changes, because TellServer completes the lesson
    // and closing the shop changes what CostsNothing returns. In a lesson inside the shop, isFree
    // is false and the lesson's crystals are spent; asked after the shop has closed, it could be
    // true and the crystals would stay.
    const bool isLesson = Session::UserCurrent()->TutoShop(), isFree = CostsNothing();
    TellServer();
    // CloseAllPopups doesn't close the shop while a lesson locks it. And while the shop is open and the other lesson is due, BankAccount
    // takes no crystals.
    if (SceneObject* const shop = PopupSystem::Popup("hero_shop"))
        PopupSystem::ClosePopup(*shop);
    if (!isFree)
        Session::UserCurrent()->Bank().Sub(UnitContent::PriceForUnit(_unit->m_nameKey));
    Roster::AddHero(_unit);
    // Must follow AddHero, since the event promises that the hero is in the roster. It carries the
    // lesson state from before TellServer.
    NotificationSystem::Publish(BuyHeroEvent{isLesson, _unit});
    // Comes last, as it closes this component's own popup too.
    PopupSystem::CloseAllPopups();
}

void BuyUnit::TellServer() const
{
    const User& user = *Session::UserCurrent();
    if (user.TutoShop())
    {
        // This request already names the hero, so the return below leaves out "heroes_buy".
        // TakeBackIfRefused therefore serves only purchases outside the lessons.
        Tutorial::CompleteTutorial(user.TutoShopFirst() ? kFirstLesson : kSecondLesson, BuyHandler,
                                   Value::Of({{"data", _unit->m_nameKey}}));
        Session::RefreshBank();
        return;
    }
    // The query for the balance comes after the purchase in the same batch. If the purchase is
    // refused, the handler removes the hero that ConfirmBuy adds without waiting.
    RequestManager::BatchEvent("heroes_buy", Value::Of({{"name_key", _unit->m_nameKey}, {"quantity", 1}}), TakeBackIfRefused(_unit));
    RequestManager::BatchEvent("user_money_get", {});
    RequestManager::BatchSend();
}
