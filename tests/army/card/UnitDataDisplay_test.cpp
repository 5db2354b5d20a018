// The cards of units, and the popups that contain them.
#include "app/AllTypes.h"
#include "army/ArmyFixture.h"
#include "army/card/HeroInfoDisplay.h"
#include "army/card/UnitDataDisplay.h"
#include "army/card/UnitDisplayRandomizer.h"
#include "core/pool/Prefabs.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/ui/Image.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/text/Text.h"
#include "events/LoadingStartEvent.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/content/ContentRevisionSystem.h"
#include "start/AutoLogout.h"
#include "world/CampaignStage.h"
#include "world/PVEStageData.h"

namespace
{
// Cards come either from real templates, which have their labels, or from PricedCard, which sets
// just a few parts. SetUnitData therefore has to cope with members that are not set.
class UnitDataDisplayTest : public ArmyFixture
{
protected:
    UnitDataDisplayTest()
    {
        RegisterAllTypes();
        // The ranged damage of 0 and the rating are there for the texts checked in the first test.
        m_peasant->m_template.m_intVariables = {{"hp", 120}, {"damage.range", 0}};
        m_peasant->m_categoryHp = SkillCategory::Strong;
    }
    // Popups, the reboot threshold and the prices are static and would otherwise reach the next
    // test. This body runs before the fixture's destructor, so the popups close while the
    // fixture's world still exists.
    ~UnitDataDisplayTest() override
    {
        PopupSystem::CloseAllPopups();
        AutoLogout::m_thresholdBackgroundReboot = 60;
        ContentRevisionSystem::m_unitData = {};
    }

    // The component is dereferenced without a check, so the template has to contain a
    // UnitDataDisplay.
    static UnitDataDisplay& Open(const std::shared_ptr<SceneObject>& p_template)
    {
        return *Instantiate(*p_template).GetComponent<UnitDataDisplay>();
    }
    /// A card with a price plate.
    static UnitDataDisplay& PricedCard()
    {
        auto& card = SceneObject::Create("Card").AddComponent<UnitDataDisplay>();
        // Price and icons share a parent, so a card can hide them together by switching off the
        // plate. The lock label hangs on the card itself and stays visible when the plate is
        // hidden.
        SceneObject& plate = SceneObject::Create("Plate", &card.Owner());
        card.m_price = &SceneObject::Create("Price", &plate).AddComponent<Text>();
        card.m_iconPremium = &SceneObject::Create("Premium", &plate).AddComponent<Image>();
        card.m_iconFreemium = &SceneObject::Create("Freemium", &plate).AddComponent<Image>();
        card.m_campaignLockedLabel = &SceneObject::Create("Lock", &card.Owner()).AddComponent<Text>();
        return card;
    }
    static void SetPrices(const char* p_json) { ContentRevisionSystem::m_unitData.ParseData(ReadJson(p_json).m_value, false); }
    // The plate is asked, not the label, because a hidden price switches off the parent and leaves
    // the label's own state alone.
    static bool PriceIsShown(const UnitDataDisplay& p_card) { return p_card.m_price->Owner().Parent()->IsActiveSelf(); }
};

TEST_F(UnitDataDisplayTest, TroopsAreRatedAndHeroesShowBareNumbers)
{
    UnitDataDisplay& card = Open(Prefabs::PopupTroopInfo());
    card.SetUnitData(m_peasant, true, false);
    EXPECT_EQ(card.m_lifeLabel->m_text, "120 (strong)");
    // For a troop a ranged damage of 0 means that it has none and is shown as a dash. The dwarf
    // below shows the plain 0.
    EXPECT_EQ(card.m_damageRangedLabel->m_text, "-");
    EXPECT_TRUE(card.m_level->IsActiveSelf());
    card.SetUnitData(m_dwarf, false, false);
    EXPECT_EQ(card.m_damageRangedLabel->m_text, "0");
    EXPECT_FALSE(card.m_level->IsActiveSelf());
}

TEST_F(UnitDataDisplayTest, AReusedCardKeepsNothingOfTheUnitBefore)
{
    UnitDataDisplay& card = Open(Prefabs::PopupTroopInfo());
    m_stranger->m_availability = UnitData::Availability::ComingSoon;
    card.SetUnitData(m_stranger, true, false);
    // A unit that is still to come appears as a black silhouette.
    EXPECT_EQ(card.m_imageFull->m_color, (Color{0, 0, 0, 1}));
    card.SetUnitData(m_peasant, true, false);
    // The colour has to be set back for each unit, or the black of the stranger would stay on the
    // peasant.
    EXPECT_EQ(card.m_imageFull->m_color, Color{});
}

TEST_F(UnitDataDisplayTest, ThePriceWaitsForTheCampaign)
{
    // The dwarf also has a Premium price of 0, which must not count as a price.
    SetPrices(R"({"data": [{"name_key": "unit.dwarf.name", "build_cost": {"Freemium1": 1500, "Premium": 0}},
                           {"name_key": "unit.sculptor.name", "build_cost": {"Premium": 90}}]})");
    UnitDataDisplay& card = PricedCard();
    card.SetUnitData(m_dwarf, false, false);
    // Thousands are set apart by a space.
    EXPECT_EQ(card.m_price->m_text, "1 500");
    EXPECT_TRUE(card.m_iconFreemium->Owner().IsActiveSelf());
    // Both icons are switched at each change: the sculptor's price below brings back the one
    // hidden here.
    EXPECT_FALSE(card.m_iconPremium->Owner().IsActiveSelf());
    card.SetUnitData(m_sculptor, false, false);
    EXPECT_EQ(card.m_price->m_text, "90");
    EXPECT_TRUE(card.m_iconPremium->Owner().IsActiveSelf());
    card.SetUnitData(m_stranger, false, false);
    // The stranger is not in the price data; hiding the plate keeps the sculptor's 90 from staying
    // on the card.
    EXPECT_FALSE(PriceIsShown(card)) << "it has none";
}

TEST_F(UnitDataDisplayTest, AHeroWhomTheCampaignKeepsBackIsGreyAndTellsWhy)
{
    const auto opponent = std::make_shared<PVEStageData>();
    opponent->m_name = "stage.spire";
    opponent->m_unlockHero = m_stranger;
    const auto stage = std::make_shared<CampaignStage>();
    stage->m_ordering = 7;
    // The stage and its opponent are linked by name alone. Through it the card finds that this
    // stage unlocks the stranger.
    stage->m_nameKey = opponent->m_name;
    const auto next = std::make_shared<CampaignStage>();
    next->m_ordering = 8;
    m_data->m_PVE = {opponent};
    m_data->m_campaign = {stage};
    // The current stage is the one still to be won, so its hero is not free yet. Once stage 8 is
    // current, 7 lies behind the player and the lock falls.
    Session::SetCampaignCurrent(stage);

    UnitDataDisplay& cell = Open(Assets::LoadTemplate("popups/army/TentCell"));
    cell.SetUnitData(m_stranger, true, false);
    EXPECT_TRUE(cell.m_campaignLocked->IsActiveSelf());
    EXPECT_FALSE(cell.m_campaignLockedLabel->m_text.empty());
    // Kept to show that the grey material is taken off again when the same cell is filled anew.
    const auto grey = cell.m_imagePortrait->m_material;
    Session::SetCampaignCurrent(next);
    cell.SetUnitData(m_stranger, true, false);
    EXPECT_FALSE(cell.m_campaignLocked->IsActiveSelf());
    EXPECT_NE(cell.m_imagePortrait->m_material, grey);
    // The current stage is session state and has to be cleared by hand, because the destructor
    // above does not do it.
    Session::SetCampaignCurrent(nullptr);
}

TEST_F(UnitDataDisplayTest, TheFilmStartsOnceAndTheGameWaitsForIt)
{
    m_dwarf->m_power1.m_youtubeUrl = "nowhere:"; // OpenURL refuses this address
    UnitDataDisplay& card = PricedCard();
    const auto films = Heard<WatchHeroEvent>::Make();
    card.SetUnitData(m_peasant, false, false);
    card.WatchPower();
    // The peasant has no film address, so the click is ignored and no event is sent.
    EXPECT_EQ(films->m_count, 0);
    card.SetUnitData(m_dwarf, false, false);
    card.WatchPower();
    card.WatchPower();
    // The second click on the same film is swallowed.
    EXPECT_EQ(films->m_count, 1);
    // The limit goes up from 60 to 300, so that the time spent outside the game watching does not
    // count as an absence and restart it.
    EXPECT_EQ(AutoLogout::m_thresholdBackgroundReboot, 300);
}

TEST_F(UnitDataDisplayTest, TheAnnouncementOfANewHeroHasOneButton)
{
    UnitDataDisplay& card = Open(Prefabs::PopupHeroInfo());
    SceneObject& popup = card.Owner();
    auto& announcement = *popup.GetComponent<HeroInfoDisplay>();
    EXPECT_FALSE(announcement.m_validateButton->IsActiveSelf());
    // Until Init is called the popup is an ordinary info window. Init renames it, shows the
    // confirming button and takes the closing buttons away, which leaves one way out.
    announcement.Init();
    EXPECT_EQ(popup.GetComponent<Popup>()->m_name, "UnlockHero");
    EXPECT_TRUE(announcement.m_validateButton->IsActiveSelf());
    EXPECT_FALSE(announcement.m_closeButtons.at(0));
}

TEST_F(UnitDataDisplayTest, TheLoadingScreenShowsOnlyAvailableHeroes)
{
    // With the other two heroes unavailable the random choice can fall on the dwarf alone, so the
    // result is certain.
    m_sculptor->m_availability = m_stranger->m_availability = UnitData::Availability::No;
    auto& card = SceneObject::Create("Hero").AddComponent<UnitDataDisplay>();
    auto& random = card.Owner().AddComponent<UnitDisplayRandomizer>();
    random.m_unitDataDisplay = &card;
    NotificationSystem::Publish(LoadingStartEvent());
    EXPECT_EQ(card.m_unit, m_dwarf);

    // The group is added after the hero was chosen, so the randomizer has to find it later, while
    // frames run.
    const auto& all = card.Owner().AddComponent<CanvasGroup>();
    const Ref<SceneObject> window = SceneObject::Create("Window");
    PopupSystem::ShowPopup(window.Get(), BlurMode::NoBlur, false, false);
    m_world.Frame(0);
    EXPECT_EQ(all.m_alpha, 0) << "it would cover his words";
    // The window is destroyed without being closed through PopupSystem. The card must notice that
    // it is gone, or it would stay invisible.
    Destroy(window.Get()); // as when its scene ends
    m_world.Frame(0);
    EXPECT_EQ(all.m_alpha, 1);
    // Hiding and showing the card does not draw a new hero.
    EXPECT_EQ(card.m_unit, m_dwarf);

    card.Owner().SetActive(false);
    // Switching the card off lets go of the unit, so the next loading starts from an empty card.
    EXPECT_FALSE(card.m_unit);
}
} // namespace
