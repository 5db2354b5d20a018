// The grounds where units train: how they are built, which units they show, and how the end of a training is announced.
#include "app/AllTypes.h"
#include "base/BaseFixture.h"
#include "base/popup/ForgeCampPopupDisplay.h"
#include "base/view/ForgeCampDisplay.h"
#include "base/view/HeroTentDisplay.h"
#include "base/view/TimerDisplay.h"
#include "base/view/TrainingCircleDisplay.h"
#include "base/view/UpgradeDisplay.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "engine/ui/Image.h"
#include "presentation/popup/Popup.h"
#include "sequence/engine/SequenceSystem.h"
#include "services/ProductData.h"
#include "session/Tutorial.h"

namespace
{
// The trainings are kept in static members of UnitEvolutionsContainer and would pass from one test
// to the next, so they are cleared both before and after each test.
class UnitsCampDisplayTest : public BaseFixture
{
protected:
    UnitsCampDisplayTest()
    {
        RegisterAllTypes();
        SceneObject::Create("Sequences").AddComponent<SequenceSystem>();
        for (const Unit& unit : {m_dwarf, m_sculptor, m_peasant})
        {
            // Each unit gets the same short line of two levels and the same model, so the tests
            // depend on neither the game's data nor its other models.
            unit->m_evolutions = {MakeLevel(1), MakeLevel(2)};
            unit->m_model = {Assets::LoadTemplate("units/Dwarf")};
        }
        UnitEvolutionsContainer::Clear();
        UnitEvolutionsContainer::m_upgradingEvolution = {};
        m_user->BuildingsUnlocked() = {"forge"};
    }
    ~UnitsCampDisplayTest() override
    {
        // The popups and trainings are static as well as the container, and outlive the fixture's
        // own members.
        PopupSystem::CloseAllPopups();
        UnitEvolutionsContainer::m_upgradingEvolution = {};
        UnitEvolutionsContainer::Clear();
    }

    static std::shared_ptr<UnitEvolutionData> MakeLevel(int p_level)
    {
        auto level = std::make_shared<UnitEvolutionData>();
        level->m_name = "strength_" + std::to_string(p_level);
        // Both levels share the category, so they form a single line, the one that Train takes
        // with at(0).
        level->m_category = "strength";
        level->m_sortType = SortType::Stat;
        level->m_upgrade.m_level = p_level;
        level->m_upgrade.m_duration = 60;
        return level;
    }
    std::shared_ptr<ItemProductData> OfferSecondCircle() const
    {
        const auto feature = std::make_shared<ItemProductData>();
        feature->m_nameKey = User::FeatureSecondTrainingUnit;
        feature->m_price = Price(CurrencyType::Premium, 900);
        // Replaces the whole shop, so that nothing is left to sell once this product is bought or
        // useless.
        m_data->m_itemShop = {feature};
        return feature;
    }
    template <class Ground>
    Ground& Build(const char* p_template)
    {
        SceneObject& ground = Instantiate(*Assets::LoadTemplate(p_template));
        // The ground gets its first frame before a test sees it, so it has already shown its state
        // once. Whoever changes it afterwards has to update it.
        m_world.Frame(0);
        return *ground.GetComponent<Ground>();
    }
    // The price is empty, so the bank plays no part in these trainings.
    static void Train(const Unit& p_unit) { UnitEvolutionsContainer::GetEvolutions(p_unit).at(0)->BuildNextLevel(Price()); }
    /// Lets time pass, and ends the trainings whose time is over.
    void Wait(int p_seconds)
    {
        // The order counts: the clock is set first, then the trainings that are over by it are
        // ended, and the frame at last lets the displays see the result. Wait(0) is just one more
        // frame.
        m_now += p_seconds;
        m_world.GetClock().SetDeviceDate(m_now);
        UnitEvolutionsContainer::UpdateTime();
        m_world.Frame(0.1);
    }
    int Hints() const
    {
        const auto roots = m_world.Roots();
        // Each hint is a root object of its own, so counting the name also shows whether one was
        // given twice.
        return static_cast<int>(std::ranges::count_if(roots, [](const auto& p_root) { return p_root->Name() == "UIHelpInfo"; }));
    }

    int m_now = kNow;
};

TEST_F(UnitsCampDisplayTest, AHeroTrainsInTheCircleAndTheEndIsAnnouncedOnce)
{
    const auto& tent = Build<HeroTentDisplay>("base/HeroTent");
    const auto& circle = Build<TrainingCircleDisplay>("base/TrainingCircle");
    const SceneObject& place = *circle.m_heroUpgradeParent;
    Train(m_dwarf);
    Wait(1);
    EXPECT_EQ(place.ChildCount(), 1u);
    // 61 of the 60 seconds are over, and the training ends. The further frame gives a second
    // announcement the chance to appear, which must not happen.
    Wait(60);
    Wait(0);
    EXPECT_EQ(place.ChildCount(), 0u);
    EXPECT_GT(tent.m_heroUpgradeParent->ChildCount(), 0u) << "he shows himself";
    EXPECT_EQ(Hints(), 1);
}

TEST_F(UnitsCampDisplayTest, TheSignWaitsForAHeroWhoIsNotInTraining)
{
    const auto& tent = Build<HeroTentDisplay>("base/HeroTent");
    // With a second circle at hand, the sign can't vanish merely because all circles are taken.
    m_user->m_features = {User::FeatureSecondTrainingUnit};
    // Level 2 is the highest of the line, so only the dwarf has something left to learn.
    UnitEvolutionsContainer::GetEvolutions(m_sculptor).at(0)->UpdateLevel(2);
    const auto isSignShown = [&]
    {
        // The sign is set anew when the bank reports a change, so the event is sent before each
        // look.
        NotificationSystem::Publish(BankUpdateEvent());
        return tent.m_upgradeDisplay->Owner().Find("CampUpgradeSign/Sign")->GetComponent<Animator>()->GetBool("IsVisible");
    };
    EXPECT_TRUE(isSignShown());
    Train(m_dwarf);
    EXPECT_FALSE(isSignShown()) << "he can't learn two things at once, and the sculptor knows everything";
    Wait(61);
    EXPECT_TRUE(isSignShown());
}

TEST_F(UnitsCampDisplayTest, EachOfTwoHeroesCheersAtTheirOwnPlace)
{
    const auto& tent = Build<HeroTentDisplay>("base/HeroTent");
    m_user->m_features = {User::FeatureSecondTrainingUnit};
    Train(m_dwarf);
    Wait(10);
    Train(m_sculptor);
    Wait(1);
    // 61 seconds after the start the dwarf is done, while the sculptor, who began at 10, needs
    // until 70. So only the dwarf cheers, at the place of the first circle.
    Wait(50);
    Wait(0);
    ASSERT_GT(tent.m_heroUpgradeParent->ChildCount(), 0u);
    EXPECT_EQ(tent.m_heroUpgradeParent->ChildAt(0).LocalPosition(), tent.m_evolutionRingPosition[0]);
}

TEST_F(UnitsCampDisplayTest, TheTimerFollowsTheNextTrainingInTheSameFrame)
{
    const auto& circle = Build<TrainingCircleDisplay>("base/TrainingCircle");
    // The soldier stands between two heroes, so the plate has to appear and to go again.
    for (const Unit& unit : {m_dwarf, m_peasant, m_sculptor})
    {
        // A new sprite for each unit, as the comparison below is by pointer.
        unit->m_iconHead = std::make_shared<Sprite>();
        Train(unit);
        Wait(1);
        const auto* const timer = circle.Owner().GetComponentInChildren<TimerDisplay>();
        ASSERT_TRUE(timer);
        EXPECT_EQ(timer->m_icon->m_sprite, unit->m_iconHead);
        EXPECT_EQ(timer->m_iconBackground->IsEnabled(), !unit->m_isHero) << "only soldiers stand on a plate";
        // The player pays crystals to end this training, and the next one starts at once.
        const auto training = UnitEvolutionsContainer::m_upgradingEvolution[0];
        training->AccelerateBuild(0);
        // The next unit starts without a frame in between, so the display never sees an empty
        // circle and has to notice the change of the unit itself.
        UnitEvolutionsContainer::RemoveUnitEvolution(training);
    }
}

TEST_F(UnitsCampDisplayTest, TheEndOfATrainingIsAnnouncedAfterTheOpenWindowCloses)
{
    Build<HeroTentDisplay>("base/HeroTent");
    Train(m_dwarf);
    // Any open window will do; it only has to cover the scene when the training ends.
    PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupInApp"), BlurMode::NoBlur, false, false);
    Wait(61);
    EXPECT_EQ(Hints(), 0);
    PopupSystem::CloseAllPopups();
    // Time stands still here, but the ten frames of 0.1 add up to a second in which the delayed
    // hint can come.
    for (int i = 0; i < 10; ++i)
        Wait(0);
    EXPECT_EQ(Hints(), 1);
}

TEST_F(UnitsCampDisplayTest, TheForgeIsBuiltForNothingAndShowsTheTroops)
{
    auto& forge = Build<ForgeCampDisplay>("base/ForgeCamp");
    forge.OpenPopup();
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "there is none yet";
    EXPECT_EQ(forge.m_upgradeDisplay->m_level, 0);
    // Costs nothing. The completed tutorial is what marks the forge as built.
    forge.Buy();
    EXPECT_TRUE(Tutorial::TutorialCompleted("forge"));
    forge.OpenPopup();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("forge_camp"));
    const auto line = UnitEvolutionsContainer::GetEvolutions(m_peasant).at(0);
    // Stands for the player's touch on the troop's cell in the list.
    NotificationSystem::Publish(CellSelectionEvent(line, "cell_troop_evolutions"));
    EXPECT_TRUE(PopupSystem::PopupDisplayed("forge_camp_evolution"));
}

TEST_F(UnitsCampDisplayTest, TheSecondCircleIsSoldByTheItemShop)
{
    auto& circle = Build<TrainingCircleDisplay>("base/TrainingCircle");
    // Build has already shown the ground as the first circle, so after the change of the ID it has
    // to be updated by hand.
    circle.ID = 1;
    circle.UpdateDisplay(false);
    EXPECT_EQ(circle.m_upgradeDisplay->m_level, 0);
    const auto feature = OfferSecondCircle();

    ItemShopSystem::OpenItemShop();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_item_shop"));
    ItemShopSystem::BuyProduct(feature);
    // 900 are needed, so the purchase leads to the shop for crystals and the offer remains.
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_shop")) << "the player has only 100";
    PopupSystem::ClosePopup(true);
    m_user->Bank().Set(CurrencyType::Premium, 950, false);
    ItemShopSystem::BuyProduct(feature);
    // 950 - 900 = 50.
    EXPECT_EQ(m_user->Bank().Get(CurrencyType::Premium), 50);
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "nothing is left to sell";
    EXPECT_EQ(UnitEvolutionsContainer::GetMaxConcurrentEvolution(), 2);
    Await([this] { return !Sent().empty(); });
    EXPECT_THAT(Sent().at(0), testing::HasSubstr("second_training_unit"));
}

TEST_F(UnitsCampDisplayTest, TheSecondCircleIsSoldWhileTwoUnitsCanLearn)
{
    OfferSecondCircle();
    // The dwarf and the sculptor each have one level to go, the peasant none. A second circle is
    // of use only while two units can still learn.
    for (const Unit& unit : {m_dwarf, m_sculptor, m_peasant})
        UnitEvolutionsContainer::GetEvolutions(unit).at(0)->UpdateLevel(unit == m_peasant ? 2 : 1);
    const SceneObject& button = Instantiate(*Assets::LoadTemplate("camp/ItemShopButton"));
    Train(m_dwarf);
    Wait(59);
    // After 59 of 60 seconds the dwarf still counts as one of the two.
    EXPECT_TRUE(button.IsActive());
    ItemShopSystem::OpenItemShop();
    // At 60 the dwarf reaches the highest level and only the sculptor is left. One circle is
    // enough for him, so the offer goes, and the open shop and its button with it.
    Wait(1);
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "the shop is empty";
    EXPECT_FALSE(button.IsActive());
}
} // namespace
