/*
 * Handles the price of a guild action in two steps. Pay checks the balance and calls p_goOn once
 * the form may continue, but deducts nothing. Send deducts the price and sends the request.
 */
#include "social/guild/GuildPayment.h"

#include "base/popup/PopupMissingResources.h"
#include "base/popup/PremiumShop.h"
#include "net/RequestManager.h"
#include "session/Session.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "start/AutoLogout.h"

using Quorvel::RequestManager;

void GuildPayment::Pay(Component& p_form, const Price& p_price, std::function<void(bool p_completeWithPremium)> p_goOn)
{
    // With enough money, p_goOn gets false. A price without premium currency leads to an offer
    // that passes true. If 5 premium are part of it, the shop opens and p_goOn isn't called.
    if (Session::UserCurrent()->Bank().Has(p_price))
        p_goOn(false);
    else if (p_price.Value(CurrencyType::Premium) < 1)
        PopupMissingResources::Offer(p_form, p_price, MissingResourcesType::Guild, nullptr, [goOn = std::move(p_goOn)] { goOn(true); });
    else
        PremiumShop::Open();
}

void GuildPayment::Send(Component& p_form, const Price& p_price, std::string_view p_request, const Value& p_data,
                        std::function<void()> p_onAnswer)
{
    // Deducted before the server answers; on failure, RefreshBank is called to correct the
    // balance, even if the form is gone.
    Session::UserCurrent()->Bank().Sub(p_price);
    RequestManager::BatchEvent(p_request, p_data,
                               FirstAnswer(AutoLogout::TellFailure(
                                   [form = Ref(p_form), onAnswer = std::move(p_onAnswer)](const Value&, bool p_success)
                                   {
                                       if (!p_success)
                                           Session::RefreshBank();
                                       if (form)
                                           onAnswer();
                                   })));
    RequestManager::BatchEvent("user_money_get");
    RequestManager::BatchSend();
}
