// The windows in which the player trains heroes and troops, as their templates connect them.
#include "app/AllTypes.h"
#include "army/card/LevelDisplay.h"
#include "army/card/UnitDataDisplay.h"
#include "army/training/PopupAccelerateHero.h"
#include "army/upgrade/BuyHeroUpgrade.h"
#include "army/upgrade/EvolutionDetails.h"
#include "army/upgrade/EvolutionRowDisplay.h"
#include "army/upgrade/GridUnitEvolution.h"
#include "army/upgrade/HeroEvolutionDetailsDisplay.h"
#include "army/upgrade/HeroUpgrade.h"
#include "base/BaseFixture.h"
#include "base/popup/PopupConfirmSpendPremium.h"
#include "base/popup/PopupMissingResources.h"
#include "engine/content/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "net/parser/ParserUnits.h"
#include "presentation/popup/PopupSystem.h"

namespace
{
// Each test starts with two heroes who have one line of two levels, money for one level, and a
// single place for training. Cell gives the widget on which the player buys, Line the state behind
// it, and Top the window that a purchase may open.
class HeroTrainingTest : public BaseFixture
{
protected:
    HeroTrainingTest()
    {
        RegisterAllTypes();
        for (const Unit& hero : {m_dwarf, m_sculptor})
            hero->m_evolutions = {MakeLevel(1), MakeLevel(2)};
        // The lines are kept statically, so they are cleared after the heroes get their levels.
        // GetEvolutions then works with these levels and not with those of an earlier test.
        UnitEvolutionsContainer::Clear();
        UnitEvolutionsContainer::m_upgradingEvolution = {};
        // A level costs 100, so 150 pays for one and leaves 50.
        m_user->Bank().Set(CurrencyType::Freemium1, 150, false);
        m_user->Bank().Set(CurrencyType::Premium, 100, false);
        // Without features only one unit can train at a time. The test of the second place adds
        // its feature itself.
        m_user->m_features.clear();
    }
    ~HeroTrainingTest() override
    {
        // The windows close first, while the lines that they show still exist.
        PopupSystem::CloseAllPopups();
        UnitEvolutionsContainer::m_upgradingEvolution = {};
        UnitEvolutionsContainer::Clear();
    }

    static std::shared_ptr<UnitEvolutionData> MakeLevel(int p_level)
    {
        auto level = std::make_shared<UnitEvolutionData>();
        level->m_name = "strength_" + std::to_string(p_level);
        // Levels of the same category form one line. Another category gives the hero a second
        // line, which one test below uses.
        level->m_category = "strength";
        level->m_sortType = SortType::Stat;
        level->m_upgrade.m_level = p_level;
        level->m_upgrade.m_price = Price(CurrencyType::Freemium1, 100);
        // A training lasts 600 seconds, so the tests move the clock by 601 to be past its end.
        level->m_upgrade.m_duration = 600;
        return level;
    }
    // This is the hero's first line. A unit without evolutions makes at() throw, so the test stops
    // there instead of reading beyond the list.
    static std::shared_ptr<UnitEvolution> Line(const Unit& p_hero) { return UnitEvolutionsContainer::GetEvolutions(p_hero).at(0); }
    static UnitEvolutionDisplay& Cell(const Unit& p_hero)
    {
        auto& cell = *Instantiate(*Assets::LoadTemplate("EvolutionCell")).GetComponent<UnitEvolutionDisplay>();
        // The cell gets a label for its level here, before SetUnitEvolution fills the cell.
        cell.m_levelOnMax = SceneObject::Create("Level").AddComponent<Text>();
        cell.SetUnitEvolution(Line(p_hero));
        return cell;
    }
    int Balance(CurrencyType p_currency) const { return m_user->Bank().Get(p_currency); }
    // Null means either that no window is open or that the current one lacks this component. A
    // test can thus check with one call that a certain window did not appear.
    template <class T>
    static T* Top()
    {
        const SceneObject* const popup = PopupSystem::CurrentPopup();
        return popup ? popup->GetComponent<T>() : nullptr;
    }
};

TEST_F(HeroTrainingTest, TheNextLevelIsPaidAndTheCellCountsDown)
{
    UnitEvolutionDisplay& cell = Cell(m_dwarf);
    EXPECT_TRUE(cell.m_upgradableIcon->IsActiveSelf());
    EXPECT_EQ(cell.m_levelOnMax->m_text, "<size=40>0</size>/2");
    cell.Buy();
    EXPECT_TRUE(Line(m_dwarf)->Upgrading());
    EXPECT_EQ(Balance(CurrencyType::Freemium1), 50);
    Await([this] { return !Sent().empty(); });
    // No level is reached yet, so the request has to name the first one.
    EXPECT_THAT(Sent().at(0), testing::HasSubstr(R"("evolution_name_key":"strength_1")"));
    EXPECT_TRUE(cell.m_timeRoot->IsActiveSelf());
    EXPECT_FALSE(cell.m_upgradableIcon->IsActiveSelf());
}

TEST_F(HeroTrainingTest, ARowShowsTheStepsAndThePriceOfTheNextOne)
{
    // The template's cell is in fact a row. The cast to a reference throws if the template ever
    // holds another kind of display.
    const auto& row = dynamic_cast<EvolutionRowDisplay&>(Cell(m_dwarf));
    const auto dots = [&]
    {
        // One character for each step, a star when it shows the sprite of a reached step. Two
        // steps with one learnt read as a star and a dot.
        std::string text;
        for (const auto& dot : row.m_steps->Children())
            text += dot->GetComponent<Image>()->m_sprite == row.m_stepReached ? '*' : '.';
        return text;
    };
    EXPECT_EQ(dots(), "..");
    EXPECT_TRUE(row.m_priceRoom->Owner().IsActiveSelf());
    // UpdateLevel changes the data alone. The row redraws itself when the event arrives, so both
    // are needed.
    Line(m_dwarf)->UpdateLevel(1);
    NotificationSystem::Publish(HeroUpgradeEvent{m_dwarf, true, {}, {}});
    EXPECT_EQ(dots(), "*.");
    Line(m_dwarf)->UpdateLevel(2);
    NotificationSystem::Publish(HeroUpgradeEvent{m_dwarf, true, {}, {}});
    EXPECT_EQ(dots(), "**");
    EXPECT_FALSE(row.m_priceRoom->Owner().IsActiveSelf()) << "nothing is left to learn";
}

TEST_F(HeroTrainingTest, MissingMoneyIsSoldForCrystals)
{
    // Ten of the hundred that the level costs: the purchase has to stop and offer the missing
    // part.
    m_user->Bank().Set(CurrencyType::Freemium1, 10, false);
    Cell(m_dwarf).Buy();
    ASSERT_TRUE(Top<PopupMissingResources>());
    EXPECT_FALSE(Line(m_dwarf)->Upgrading());
    // One tap both buys the missing money and starts the training; the player does not have to
    // press the cell again.
    Top<PopupMissingResources>()->OnBuyButtonClick();
    EXPECT_TRUE(Line(m_dwarf)->Upgrading());
    EXPECT_LT(Balance(CurrencyType::Premium), 100);
}

TEST_F(HeroTrainingTest, TheOnlyPlaceIsFreedForCrystals)
{
    // An empty price starts the training without touching the purse, so the balance of 150 below
    // can be checked exactly.
    Line(m_sculptor)->BuildNextLevel(Price());
    Cell(m_dwarf).Buy();
    auto* const offer = Top<PopupAccelerateHero>();
    ASSERT_TRUE(offer);
    EXPECT_EQ(Balance(CurrencyType::Freemium1), 150) << "nothing is taken yet";
    // Paying ends the sculptor's training and gives his place to the dwarf, in the same step.
    offer->OnBuyButtonClick();
    EXPECT_TRUE(Line(m_dwarf)->Upgrading());
    EXPECT_LT(Balance(CurrencyType::Premium), 100);
}

TEST_F(HeroTrainingTest, ASecondPlaceIsOfferedOnlyWhenAnotherUnitTrains)
{
    auto agility = MakeLevel(1);
    agility->m_category = "agility";
    m_dwarf->m_evolutions.push_back(agility);
    // The dwarf's first line now trains. The loop then tries his own second line and after that
    // the sculptor's line.
    Line(m_dwarf)->BuildNextLevel(Price());
    for (const auto& [wanted, isOffered] :
         {std::pair(UnitEvolutionsContainer::GetEvolutions(m_dwarf).at(1), false), std::pair(Line(m_sculptor), true)})
    {
        UnitEvolutionDisplay& cell = Cell(wanted->UnitData());
        // Cell shows the first line of a unit, so the wanted one has to be set again.
        cell.SetUnitEvolution(wanted);
        cell.Buy();
        ASSERT_TRUE(Top<PopupAccelerateHero>());
        // A second place would not help a hero who is training already, so this part of the window
        // exists only for the other hero.
        EXPECT_EQ(Top<PopupAccelerateHero>()->m_text2 != nullptr, isOffered) << wanted->UnitData()->m_nameKey;
        // Each round needs its own window. One left open could be taken for that of the next
        // purchase.
        PopupSystem::CloseAllPopups();
    }
}

TEST_F(HeroTrainingTest, ASecondPlaceTakesAnotherHeroAtOnce)
{
    m_user->m_features = {User::FeatureSecondTrainingUnit};
    Line(m_sculptor)->BuildNextLevel(Price());
    Cell(m_dwarf).Buy();
    EXPECT_FALSE(Top<PopupAccelerateHero>());
    EXPECT_TRUE(Line(m_dwarf)->Upgrading());
}

TEST_F(HeroTrainingTest, ATrainingThatIsOverIsNotPaidAgain)
{
    UnitEvolutionDisplay& cell = Cell(m_dwarf);
    cell.Buy();
    // The line is training now, so the second purchase means ending it early and asks before it
    // spends crystals.
    cell.Buy();
    auto* const question = Top<PopupConfirmSpendPremium>();
    ASSERT_TRUE(question);
    // The training ends while the question is still open. Confirming must then take no crystals
    // and just close the window.
    Line(m_dwarf)->SetCompletedAt(-1);
    question->Confirm();
    EXPECT_EQ(Balance(CurrencyType::Premium), 100);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(HeroTrainingTest, TheSelectedLineTakesThePlaceOfThePicture)
{
    Line(m_dwarf)->BuildNextLevel(Price());
    HeroUpgrade::ShowHeroUpgradePopup(m_dwarf);
    auto* const popup = Top<BuyHeroUpgrade>();
    ASSERT_TRUE(popup);
    // The window selects the line in training by itself, without a tap. Closing the details brings
    // the hero's picture back.
    EXPECT_TRUE(popup->m_evolutionDisplay->Owner().IsActiveSelf()) << "he trains this one";
    popup->m_evolutionDisplay->OnCloseButtonClick();
    EXPECT_FALSE(popup->m_evolutionDisplay->Owner().IsActiveSelf());
}

TEST_F(HeroTrainingTest, ThePictureReturnsInTheLastSecondOfATraining)
{
    Line(m_dwarf)->BuildNextLevel(Price());
    // Of the 600 seconds half a second is left, and the short frame below does not use it up. The
    // training is thus still running, but its line is no longer selected.
    m_world.GetClock().SetDeviceDate(kNow + 599.5);
    HeroUpgrade::ShowHeroUpgradePopup(m_dwarf);
    m_world.Frame(0.01);
    auto* const popup = Top<BuyHeroUpgrade>();
    ASSERT_TRUE(popup);
    EXPECT_FALSE(popup->m_evolutionDisplay->Owner().IsActiveSelf());
    EXPECT_TRUE(popup->m_display->m_imageFull->Owner().IsActiveSelf());
}

TEST_F(HeroTrainingTest, TheOpenTentShowsWhatAHeroHasJustLearnt)
{
    // The seconds count from the start of the test and not from the last call.
    const auto wait = [this](int p_seconds)
    {
        m_world.GetClock().SetDeviceDate(kNow + p_seconds);
        UnitEvolutionsContainer::UpdateTime();
    };
    Line(m_dwarf)->BuildNextLevel(Price());
    wait(601);
    // The second training starts at 601 and ends at 1201, so waiting until 1202 is enough.
    Line(m_dwarf)->BuildNextLevel(Price());
    SceneObject& tent =
        *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupUpgradeTrainingGround"), BlurMode::NoBlur, false, true);
    m_world.Frame(0);
    const auto level = [&] { return tent.GetComponentInChildren<HeroUpgrade>()->m_levelText->m_text; };
    EXPECT_EQ(level(), "1");
    // The window stays open, so its label has to follow the finished training without being opened
    // again.
    wait(1202);
    EXPECT_EQ(level(), "2");
}

TEST_F(HeroTrainingTest, TheOpenForgeShowsTheNewLevelsOfCampsAndTroops)
{
    m_peasant->m_evolutions = {MakeLevel(1), MakeLevel(2)};
    // The first level of the peasants needs a camp of level 2, so the cell starts locked.
    m_peasant->m_evolutions[0]->m_minCampLevel = 2;
    SceneObject& forge = *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupForgeCamp"), BlurMode::NoBlur, false, true);
    m_world.Frame(0);
    const auto* const cell = forge.GetComponentInChildren<UnitEvolutionDisplay>();
    EXPECT_TRUE(cell->m_lockIcon->IsActiveSelf());
    m_user->m_camps[0]->BuildNextLevel();
    // After these 61 seconds the camp has its new level, and the open window has to take the lock
    // away.
    StepAt(61);
    EXPECT_FALSE(cell->m_lockIcon->IsActiveSelf());

    // This is what a tap on the cell would publish, and it opens a second window above the forge.
    NotificationSystem::Publish(CellSelectionEvent(Line(m_peasant), ""));
    ASSERT_NE(PopupSystem::CurrentPopup(), &forge);
    const auto* const level = PopupSystem::CurrentPopup()->Find("Window/Content/Troop/Level")->GetComponent<Text>();
    auto& card = *Instantiate(*Assets::LoadTemplate("UIPopupInfoUnit")).GetComponent<UnitDataDisplay>();
    card.SetUnitData(m_peasant, true, true);
    // A troop without training is shown as level 1, and so is one that has finished its first
    // level. Only the second level changes the label: 0, 1 and 2 read as 1, 1 and 2.
    for (const char* const expected : {"Level 1", "Level 1", "Level 2"})
    {
        EXPECT_EQ(level->m_text, expected);
        EXPECT_EQ(card.m_levelDisplay->m_level->m_text, expected);
        Line(m_peasant)->BuildNextLevel(Price());
        // The clock moves 601 seconds on from its present time, past the end of the training that
        // has just begun.
        StepAt(static_cast<int>(m_world.GetClock().DeviceDate() - kNow) + 601);
    }
}

TEST_F(HeroTrainingTest, AnOpenWindowTrainsAfterTheServerHasListedTheUnitsAgain)
{
    m_peasant->m_evolutions = {MakeLevel(1), MakeLevel(2)};
    // Two units pay 100 twice each, so the test needs 400.
    m_user->Bank().Set(CurrencyType::Freemium1, 400, false);
    struct Case
    {
        Unit m_unit;
        RequestParser m_parser;
        const char* m_reply;
    };
    const Case cases[] = {{m_dwarf, &ParserUnits::heroes_get, R"({"heroes": [{"name_key": "unit.dwarf.name", "evolutions": []}]})"},
                          {m_peasant, &ParserUnits::troops_get, R"({"troops": [{"name_key": "unit.peasant.name", "evolutions": []}]})"}};
    for (int time = 0; const Case& each : cases)
    {
        SCOPED_TRACE(each.m_reply);
        // The cell exists before the server's list arrives and is used again after it, as in a
        // window that stays open.
        UnitEvolutionDisplay& cell = Cell(each.m_unit);
        cell.Buy();
        // The list names no evolutions, so the training that the cell has just started is dropped.
        each.m_parser(ReadJson(each.m_reply).m_value, EmptyHandler);
        EXPECT_FALSE(Line(each.m_unit)->Upgrading()) << "this training never reached the server";
        // The second purchase has to reach the line that counts now, even though the cell was set
        // up before the list came. The level check below would fail if an outdated line were
        // trained.
        cell.Buy();
        EXPECT_FALSE(UnitEvolutionsContainer::CanUpgrade());
        // The time adds up over the cases, 601 and then 1202, since the second unit starts its
        // training only after the first has finished.
        m_world.GetClock().SetDeviceDate(kNow + (time += 601));
        UnitEvolutionsContainer::UpdateTime();
        EXPECT_EQ(UnitEvolutionsContainer::GetUnitLevel(each.m_unit), 1);
        // The place has to be free again, or the next unit could not start.
        EXPECT_TRUE(UnitEvolutionsContainer::CanUpgrade());
    }
}
} // namespace
