// Crystals for real money: each receipt of the store counts once, and for what it says.
#include "engine/platform/Signature.h"
#include "server/GameData.h"
#include "server/ServerFixture.h"

namespace
{
// Signs receipts as the store would, sends them through a Player and reads the balance back from
// the server, so only visible effects are checked.
class StoreRulesTest : public ServerFixture
{
protected:
    static constexpr int kRefused = 660;

    static std::string Order(const char* p_order, const char* p_product)
    {
        return WriteJson(Value::Of({{"orderId", p_order}, {"productId", p_product}}));
    }
    /// Returns 0, the code of the refusal, or -1 without a usable reply.
    static int Buy(Player& p_player, const std::string& p_signedData, const std::string& p_signature, const char* p_name = "crystals_4")
    {
        // The requested name defaults to crystals_4 while most orders here say crystals_1. A
        // server that credited the name instead of the signed product would fail the count of
        // crystals.
        const Value reply =
            p_player.Send("POST", "shop/buy",
                          Value::Of({{"platform", "android"},
                                     {"shop_item_name_key", p_name},
                                     {"customer_data", Value::Of({{"signature", p_signature}, {"signed_data", p_signedData}})}}));
        // A reply with neither success nor a code becomes -1, which equals neither 0 nor kRefused,
        // so a lost reply can't pass for a refusal.
        return reply.Has("success") ? 0 : reply["code"].AsInt(-1);
    }
    // Signs exactly the bytes that are sent, with the private half of the pair whose public half
    // ServerFixture gives to the server.
    static int Buy(Player& p_player, const std::string& p_signedData)
    {
        return Buy(p_player, p_signedData, Signature::Make(p_signedData, TestStoreKeys::Get().m_private));
    }
    static int Crystals(Player& p_player) { return p_player.Send("GET", "user/money-get")["success"]["money"]["Premium"].AsInt(); }

    // Taken from the game's data, so the expectations follow when the size of the pack changes.
    const int m_pack = Server::GameData("assets/data").m_products["crystals_1"]["m_amount"]["Premium"].AsInt();
};

TEST_F(StoreRulesTest, AnOrderIsCreditedOnceWithTheProductThatTheStoreSigned)
{
    Player anna = NewPlayer(), bert = NewPlayer();
    anna.Create("Anna");
    bert.Create("Bert");
    const int before = Crystals(anna), ofBert = Crystals(bert);
    const std::string order = Order("1", "crystals_1");
    EXPECT_EQ(Buy(anna, order), 0) << "the request names a bigger pack";
    EXPECT_EQ(Crystals(anna), before + m_pack);
    EXPECT_EQ(Buy(anna, order), 0) << "the first answer may have been lost";
    EXPECT_EQ(Crystals(anna), before + m_pack);
    // The same order is answered with success again for its buyer, but refused for another
    // account.
    EXPECT_EQ(Buy(bert, order), kRefused);
    EXPECT_EQ(Crystals(bert), ofBert);
    EXPECT_EQ(Buy(anna, Order("2", "crystals_1")), 0);

    // Restart changes the address, so a new Player continues with Anna's token. The balance must
    // hold two packs, from orders 1 and 2; repeating order 1 adds none, even after the server has
    // reloaded its accounts.
    const std::string token = anna.m_token;
    Restart();
    Player later = NewPlayer();
    later.m_token = token;
    EXPECT_EQ(Buy(later, order), 0);
    EXPECT_EQ(Crystals(later), before + 2 * m_pack);
}

TEST_F(StoreRulesTest, PurchasesWithoutTheStoresSignatureAreRefused)
{
    Player anna = NewPlayer();
    anna.Create("Anna");
    const int before = Crystals(anna);
    const std::string order = Order("1", "crystals_1");
    // Make gives a new pair at each call, and the server knows only the one from Get.
    EXPECT_EQ(Buy(anna, order, Signature::Make(order, TestStoreKeys::Make().m_private)), kRefused) << "another store";
    EXPECT_EQ(Buy(anna, Order("1", "crystals_4"), Signature::Make(order, TestStoreKeys::Get().m_private)), kRefused) << "changed";
    // The last one is valid Base64, but of three bytes, where an Ed25519 signature has 64.
    for (const char* const signature : {"", "====", "A", "no Base64", "AAAA"})
        EXPECT_EQ(Buy(anna, order, signature), kRefused) << signature;
    // Buy signs these correctly, so the refusal has to come from their content.
    for (const std::string& strange : {Order("1", "gold"), Order("", "crystals_1"), std::string("no JSON"), std::string()})
        EXPECT_EQ(Buy(anna, strange), kRefused) << strange;
    EXPECT_EQ(anna.Send("POST", "shop/buy")["code"].AsInt(), kRefused);
    EXPECT_EQ(Crystals(anna), before);
}
} // namespace
