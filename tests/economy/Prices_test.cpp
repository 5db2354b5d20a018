/*
 * Checks how prices are shown: how a display spreads amounts over its plates, how a plate colours,
 * counts and phrases its amount, and how tokens in texts become pictures. The tests build plates
 * by hand, pass them a price and compare what is visible. The bank of the fixture's player decides
 * whether an amount can be paid. Two tests use real assets, one for the ready-made display and one
 * for the icons of the troops.
 */
#include "app/AllTypes.h"
#include "core/language/WithoutMarkup.h"
#include "core/widget/AutoIncrementText.h"
#include "economy/IconQuads.h"
#include "economy/MultiResourcesDisplay.h"
#include "economy/PriceContainer.h"
#include "engine/content/Assets.h"
#include "engine/object/PlainText.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "session/SessionFixture.h"

namespace
{
class PricesTest : public SessionFixture
{
protected:
    PricesTest() { RegisterAllTypes(); }

    // The label and layout element sit on the plate's own object, where Seen looks for them.
    static PriceContainer& AddPlate(SceneObject* p_parent = nullptr)
    {
        SceneObject& object = SceneObject::Create("Plate", p_parent);
        auto& plate = object.AddComponent<PriceContainer>();
        plate.m_priceLabel = object.AddComponent<Text>();
        object.AddComponent<LayoutElement>();
        return plate;
    }
    static MultiResourcesDisplay& AddDisplay(int p_plates)
    {
        auto& display = SceneObject::Create("Price").AddComponent<MultiResourcesDisplay>();
        for (; p_plates > 0; --p_plates)
            display.m_priceContainers.emplace_back(AddPlate(&display.Owner()));
        return display;
    }
    /// Text and flexible width of each plate; "-" for a hidden one.
    static std::string Seen(const MultiResourcesDisplay& p_display)
    {
        // Every plate adds a trailing blank, which the expected texts therefore contain too.
        std::string seen;
        for (const auto& plate : p_display.m_priceContainers)
            seen += plate->Owner().IsActive()
                        ? fmt::format("{}:{} ", plate->m_priceLabel->m_text, plate->GetComponent<LayoutElement>()->m_flexibleWidth)
                        : "- ";
        return seen;
    }
    static Price Of(std::initializer_list<Money> p_amounts)
    {
        Price price;
        price.m_values = p_amounts;
        return price;
    }
};

using enum CurrencyType;

TEST_F(PricesTest, AmountsFillThePlatesCrystalsFirst)
{
    MultiResourcesDisplay& display = AddDisplay(3);
    // Premium comes first although it was given second. Exactly two plates in use get the flexible
    // width 1; with one or three in use it is 0.
    display.SetPrice(Of({{Freemium1, 1500}, {Premium, 5}}));
    EXPECT_EQ(Seen(display), "5:1 1 500:1 - ");
    // An amount of zero takes no plate here, so the 7 moves to the first one.
    display.SetPrice(Of({{Freemium1, 0}, {Freemium2, 7}}));
    EXPECT_EQ(Seen(display), "7:0 - - ");
    // Four amounts meet three plates: the last one, Freemium3, is left out.
    display.SetPrice(Of({{Freemium1, 1}, {Freemium2, 2}, {Freemium3, 3}, {Premium, 4}}));
    EXPECT_EQ(Seen(display), "4:0 1:0 2:0 ");
    // With these flags a missing price leaves the plates as they were; without them, below, it
    // hides them all.
    display.SetPrice(std::nullopt, true, false, true);
    EXPECT_EQ(Seen(display), "4:0 1:0 2:0 ");
    display.SetPrice(std::nullopt);
    EXPECT_EQ(Seen(display), "- - - ");
}

TEST_F(PricesTest, AKeptZeroLeavesItsPlateUnchangedAndAGapBehindIt)
{
    MultiResourcesDisplay& display = AddDisplay(4);
    // Fills three plates first, so that the next call has old contents to keep or to hide.
    display.SetPrice(Of({{Freemium1, 1}, {Freemium2, 2}, {Freemium3, 3}}));
    // The zero keeps the first plate with its old text 1, the second plate is hidden, and the 9
    // lands on the third.
    display.SetPrice(Of({{Freemium1, 0}, {Freemium2, 9}}), true, false, true);
    EXPECT_EQ(Seen(display), "1:1 - 9:1 - ") << "and two plates share the width";
}

TEST_F(PricesTest, PlatesCanStandForOneCurrencyEach)
{
    MultiResourcesDisplay& display = AddDisplay(3);
    // Plates are now chosen by the currency in their m_money and no longer by order. Freemium2
    // finds no plate and isn't shown, and the 5 goes to the third plate.
    display.m_conformToPriceContainerCurrency = true;
    display.m_priceContainers[0]->m_money = Money{Freemium1, 0};
    display.m_priceContainers[2]->m_money = Money{Premium, 0};
    display.SetPrice(Of({{Freemium2, 3}, {Premium, 5}}));
    EXPECT_EQ(Seen(display), "- - 5:0 ");
}

TEST_F(PricesTest, ColoursTellWhatCanBePaid)
{
    Player().Bank().Set(Premium, 100, false);
    PriceContainer& plate = AddPlate();
    const auto color = [&](int p_amount, bool p_displayState)
    {
        // The second argument decides whether the balance may colour the label.
        plate.UpdateWith({Premium, p_amount}, p_displayState);
        return plate.m_priceLabel->m_color;
    };
    const Color brown{0.4f, 0.3f, 0.2f, 1};
    plate.m_priceLabel->m_color = brown;
    // 500 is more than the bank holds, yet the colour stays, as the state isn't to be displayed.
    EXPECT_EQ(color(500, false), brown);
    // An amount equal to the balance can still be paid; one more can't.
    EXPECT_EQ(color(100, true), Color());
    const Color lacking = color(101, true);
    // Asks only for a clearly reddish tone, so the exact shade may change without breaking the
    // test.
    EXPECT_GT(lacking.r, lacking.g + 0.3f);
    // The balance now reaches the 101 shown. A frame of zero length is enough for the plate to
    // recolour itself without another UpdateWith.
    Player().Bank().Set(Premium, 101, false);
    m_world.Frame(0);
    EXPECT_EQ(plate.m_priceLabel->m_color, Color()) << "in a window that was open all the time";
    // A negative amount gets the lacking colour even when the state isn't to be displayed.
    EXPECT_EQ(color(-1, false), lacking);
}

TEST_F(PricesTest, AmountsCountFromTheLastOneOfTheirCurrency)
{
    PriceContainer& plate = AddPlate();
    plate.m_autoIncrementText = plate.Owner().AddComponent<AutoIncrementText>();
    plate.SetPrefixString("+");
    const auto first = [&](const Money& p_money)
    {
        plate.UpdateWith(p_money);
        return plate.m_priceLabel->m_text;
    };
    // The first amount of a currency counts up from 0, so the text right after the call is still
    // +0.
    EXPECT_EQ(first({Freemium1, 100}), "+0");
    // The same currency goes on from its last amount: 100 at first, and 125 half way to 150.
    EXPECT_EQ(first({Freemium1, 150}), "+100");
    m_world.Frame(0.25);
    EXPECT_EQ(plate.m_priceLabel->m_text, "+125");
    // Another currency starts at 0 again, as the 150 before it was a different kind of money.
    EXPECT_EQ(first({Premium, 20}), "+0");
}

TEST_F(PricesTest, AmountsCanStandInASentence)
{
    PriceContainer& plate = AddPlate();
    // The amount is set before the sentence, so setting the key has to rewrite the label by
    // itself. Each occurrence of the token is replaced.
    plate.UpdateWith({Freemium1, 1200}, false);
    plate.SetLocalizationKey("[NB] an hour, [NB] at night", "[NB]"); // an unknown key is its own text
    EXPECT_EQ(plate.m_priceLabel->m_text, "1 200 an hour, 1 200 at night");
}

TEST_F(PricesTest, TheDisplayLiesInTheMiddleOfItsRoom)
{
    auto& room = SceneObject::Create("Room", &SceneObject::Create("Canvas")).AddComponent<RectTransform>();
    // The display has to take on this width of 500 and the position of the room.
    room.SetSizeDelta({500, 80});
    MultiResourcesDisplay* const display = MultiResourcesDisplay::AddDisplayTo(room, "MultiResourcesDisplay");
    ASSERT_TRUE(display);
    const auto* const rect = display->GetComponent<RectTransform>();
    EXPECT_EQ(rect->Size().x, 500);
    EXPECT_EQ(rect->Owner().Position(), room.Owner().Position());
}

TEST_F(PricesTest, EveryTroopHasAnIconForTexts)
{
    // Texts find a picture by its name alone only as long as no other folder has one of the same name.
    const auto units = Assets::LoadAll<UnitData>();
    // Without this check an empty list would let the loop below pass without testing anything.
    EXPECT_FALSE(units.empty());
    for (const auto& unit : units)
        EXPECT_TRUE(unit->m_isHero || Assets::Has<Sprite>(unit->ShortName())) << unit->m_nameKey;
}

TEST_F(PricesTest, TokensBecomeIcons)
{
    // Known tokens are replaced wherever they occur, while the unknown [X] stays as it is.
    EXPECT_EQ(IconQuads::WriteQuadsClass("[TR] 5 and [TR] 6 [IP][X]"),
              R"(<quad class="trophy"> 5 and <quad class="trophy"> 6 <quad class="inflection_point">[X])");
    EXPECT_EQ(IconQuads::QuadForCurrency(Freemium2), R"(<quad class="freemium2">)");
    // A currency value without a picture gives an empty text, as does a missing troop below.
    EXPECT_EQ(IconQuads::QuadForCurrency(static_cast<CurrencyType>(4)), "");
    EXPECT_EQ(IconQuads::QuadForTroop(AddUnit("unit.archer.name", 1, false)), R"(<quad class="archer">)");
    EXPECT_EQ(IconQuads::QuadForTroop(nullptr), "");
}

TEST_F(PricesTest, TokensInAPlayersNameStayLetters)
{
    // The name goes through WithoutMarkup before the tokens are replaced. In the other order [TR]
    // would already have become a quad.
    EXPECT_EQ(PlainText(IconQuads::WriteQuadsClass(Quorvel::WithoutMarkup("[TR]Ann"))), "[TR]Ann");
}
} // namespace
