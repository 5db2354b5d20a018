#include "engine/object/Json.h"
#include "engine/platform/Signature.h"
#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/rules/Bank.h"
#include "server/rules/Rules.h"

using namespace Server;

namespace
{
/// The purchase that the store has signed.
Value Purchase(const Call& p_call)
{
    const std::string& storeKey = p_call.m_content.m_storeKey;
    if (storeKey.empty())
        throw Refusal(FailureCode::NotSupported, "the server doesn't know the store");
    const Value& receipt = p_call.m_body["customer_data"];
    const std::string& signedData = receipt["signed_data"].AsText();
    if (!Signature::Fits(signedData, receipt["signature"].AsText(), storeKey))
        throw Refusal(FailureCode::ReceiptRefused, "this is no receipt of the store");
    return ReadJson(signedData).m_value;
}

/// Only the signed product counts, not the name in the request. If a player repeats an order, because the reply was lost, it succeeds but
/// gives nothing more.
Value ShopBuy(Call& p_call)
{
    const Value player = p_call.Player();
    const Value purchase = Purchase(p_call);
    const std::string& order = purchase["orderId"].AsText();
    const Value& product = p_call.m_content.m_game.m_products[purchase["productId"].AsText()];
    if (order.empty() || product.IsNone())
        throw Refusal(FailureCode::ReceiptRefused, "the store's receipt names nothing that is for sale");

    Value receipts = p_call.m_accounts.Table(kReceipts);
    if (const Value& used = receipts[order]; used.IsNone())
    {
        Earn(p_call, product["m_amount"]);
        receipts.Set(order, Value::Of({{"account", player["id"]}, {"product", purchase["productId"]}, {"at", p_call.m_now}}));
    }
    else if (used["account"] != player["id"])
        throw Refusal(FailureCode::ReceiptRefused, "another account has this purchase");
    return Value::NewDictionary();
}
} // namespace

void Server::AddStoreRules(Rules& p_rules)
{
    p_rules["shop_buy"] = ShopBuy;
}
