/*
 * Checks that the bar with the balances, the guild and the league, and the sprite for the
 * storages, follow the player's data. A test builds the display from bare components, runs one
 * frame to start it, changes the data and compares what is shown. The displays are refreshed by
 * events: setting a balance with true as the last argument can be enough, while for other changes
 * the test publishes the event itself. The storage capacity in m_settings is the measure for both
 * the gauges and the sprite.
 */
#include "app/AllTypes.h"
#include "session/UserDisplay.h"

#include "base/collect/FreemiumCollect.h"
#include "engine/content/Assets.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Slider.h"
#include "presentation/popup/Popup.h"
#include "session/BankDisplay.h"
#include "session/SessionFixture.h"
#include "session/UserBarDisplay.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/Guild.h"
#include "social/guild/GuildDisplay.h"
#include "world/map/TinyWorldMap.h"

#include <gmock/gmock.h>

namespace
{
class UserDisplayTest : public SessionFixture
{
protected:
    UserDisplayTest() { RegisterAllTypes(); }

    template <class T>
    T& Add(const std::string& p_name)
    {
        return SceneObject::Create(p_name).AddComponent<T>();
    }
    UserDisplay& MakeDisplay()
    {
        auto& display = Add<UserDisplay>("Bar");
        display.m_guildDisplay = Add<GuildDisplay>("Guild");
        display.m_trophiesContainer = SceneObject::Create("Shine");
        display.m_trophies = Add<Text>("Trophies");
        display.m_trophiesSlider = Add<Slider>("League");
        display.m_freemium = Add<Text>("Gold");
        display.m_freemiumSlider = Add<Slider>("GoldGauge");
        display.m_freemium2 = Add<Text>("Wood");
        display.m_freemium2Slider = Add<Slider>("WoodGauge");
        // The parts are assigned before this first frame, so that the display finds them when it
        // starts.
        m_world.Frame(0);
        return display;
    }
    // Gives smallest, current and largest value, so "0 1200 5000" is a gauge that holds 1200 of
    // 5000.
    static std::string Range(const Ref<Slider>& p_gauge)
    {
        return fmt::format("{} {} {}", p_gauge->m_minValue, p_gauge->m_value, p_gauge->m_maxValue);
    }
};

TEST_F(UserDisplayTest, BalancesFollowTheBankAndTheFlyingCoins)
{
    // The capacity becomes the upper end of the gold gauge.
    m_settings.m_storagesData[0]->m_evolutions[0]->m_storageCapacity = 5000;
    const UserDisplay& display = MakeDisplay();
    Player().Bank().Set(CurrencyType::Freemium1, 1200, true);
    EXPECT_EQ(display.m_freemium->m_text, "1 200");
    EXPECT_EQ(Range(display.m_freemiumSlider), "0 1200 5000");
    EXPECT_EQ(display.m_freemium2->m_text, "0");
    EXPECT_FALSE(display.m_freemium2Slider->Owner().IsActive()) << "no storage holds it";

    // 100 coins are still on their way to the bar. Setting the balance to 2000 leaves the old text
    // alone for now; the next update of the user shows 2000 - 100 = 1900.
    FreemiumCollect::CurrencyAnimated()[CurrencyType::Freemium1] = 100;
    Player().Bank().Set(CurrencyType::Freemium1, 2000, true);
    EXPECT_EQ(display.m_freemium->m_text, "1 200");
    NotificationSystem::Publish(UserUpdateEvent());
    EXPECT_EQ(display.m_freemium->m_text, "1 900") << "the rest is still flying";
    FreemiumCollect::CurrencyAnimated().clear();
    // Nothing is flying any more, so the event of the bank brings the full balance.
    NotificationSystem::Publish(BankUpdateEvent{CurrencyType::Freemium1});
    EXPECT_EQ(display.m_freemium->m_text, "2 000");
}

TEST_F(UserDisplayTest, ANewGuildIsShownAtOnce)
{
    const UserDisplay& display = MakeDisplay();
    EXPECT_FALSE(display.m_guildDisplay->Owner().IsActive());
    Player().SetGuild(Guild::ParseGuild(Value::Of({{"id", "a"}, {"name", "Owls"}, {"banner", 0}, {"symbol", 0}}), true));
    // Without a parsed guild the display would rightly stay hidden, so stop here instead of
    // failing on the wrong check.
    ASSERT_TRUE(Player().Guild());
    NotificationSystem::Publish(UserUpdateEvent());
    EXPECT_TRUE(display.m_guildDisplay->Owner().IsActive());
}

TEST_F(UserDisplayTest, TrophiesRunToTheNextLeague)
{
    // The gauge takes its ends from these thresholds: 0, 1000 and 1500 trophies.
    ContentRevisionSystem::m_leagueData.ParseData(
        ReadJson(R"({"last_update_at": 1, "data": [{"name_key": "wood", "min_trophies": 0}, {"name_key": "iron", "min_trophies": 1000},
                                                 {"name_key": "gold", "min_trophies": 1500}]})")
            .m_value,
        false);
    const UserDisplay& display = MakeDisplay();
    // No league is set yet, and "0 0 1" is the empty gauge for that case.
    EXPECT_EQ(Range(display.m_trophiesSlider), "0 0 1");
    Player().SetTrophies(1200);
    Session::SetLeagueCurrent(std::make_shared<League>("iron", 0, ""));
    NotificationSystem::Publish(LeagueUpdateEvent());
    EXPECT_EQ(display.m_trophies->m_text, "1 200");
    // Iron begins at 1000 and gold at 1500, so the gauge ends one trophy before gold, at 1499.
    EXPECT_EQ(Range(display.m_trophiesSlider), "1000 1200 1499");
    Session::SetLeagueCurrent(std::make_shared<League>("gold", 0, ""));
    NotificationSystem::Publish(LeagueUpdateEvent());
    EXPECT_EQ(Range(display.m_trophiesSlider), "0 0 1") << "there is no higher league";
}

TEST_F(UserDisplayTest, TheHalvesOfTheBarDependOnWhatIsOnTheScreen)
{
    auto& bar = Add<UserBarDisplay>("Bar");
    bar.m_league = SceneObject::Create("League");
    bar.m_resources = SceneObject::Create("Resources");
    m_world.Frame(0);
    // Writes "L" for a visible league half and "R" for visible resources, so an empty text means
    // that both are hidden.
    const auto shown = [&] { return std::string(bar.m_league->IsActive() ? "L" : "") + (bar.m_resources->IsActive() ? "R" : ""); };
    EXPECT_EQ(shown(), "") << "not in the camp";
    Session::SetState(UserState::EditingActive);
    // During the tutorial the camp shows the resources only; the league half comes once it is
    // done.
    Player().SetTutoState(TutorialState::Step01_EditSquad);
    EXPECT_EQ(shown(), "R");
    Player().SetTutoState(TutorialState::Done);
    EXPECT_EQ(shown(), "LR");

    const auto open = [](const char* p_name)
    {
        auto& popup = SceneObject::Create(p_name).AddComponent<Popup>();
        popup.m_name = p_name;
        PopupSystem::ShowPopup(&popup.Owner(), BlurMode::NoBlur, false, false);
    };
    // An ordinary popup changes nothing, "league" hides both halves and "hero_shop" hides the
    // league. With another popup on top "hero_shop" loses its effect, but "forge_camp" keeps it.
    for (const auto& [popups, expected] : std::vector<std::pair<std::vector<const char*>, const char*>>{
             {{"other"}, "LR"}, {{"league"}, ""}, {{"hero_shop"}, "R"}, {{"hero_shop", "other"}, "LR"}, {{"forge_camp", "other"}, "R"}})
    {
        for (const char* const name : popups)
            open(name);
        EXPECT_EQ(shown(), expected) << popups[0];
        // Each row has to start without popups, since those left open would affect the next
        // result.
        PopupSystem::CloseAllPopups();
    }
    // Outside the camp the bar is hidden, except while the world map is shown.
    Session::SetState(UserState::PlayingActive);
    AddTinyWorldMap();
    OpenWorldmap::DisplayWorldMap(true);
    EXPECT_EQ(shown(), "LR");
    OpenWorldmap::DisplayWorldMap(false);
    EXPECT_EQ(shown(), "");
}

TEST_F(UserDisplayTest, ASpriteShowsHowFullTheStoragesAre)
{
    auto& display = Add<BankDisplay>("Heap");
    display.m_spriteRenderer = display.Owner().AddComponent<SpriteRenderer>();
    // Each tier gets a texture object of its own, because the helper below tells them apart by
    // pointer; it gives 0 if none of them is shown.
    for (auto* const tier : {&display.m_tier1, &display.m_tier2, &display.m_tier3, &display.m_tier4})
        *tier = std::make_shared<Texture>();
    m_world.Frame(0);
    const auto tier = [&]
    {
        const auto& shown = display.m_spriteRenderer->m_texture;
        return shown == display.m_tier1   ? 1
               : shown == display.m_tier2 ? 2
               : shown == display.m_tier3 ? 3
               : shown == display.m_tier4 ? 4
                                          : 0;
    };
    // The capacity is 1000, so the tiers change at 250, 500 and 750. The lower bound belongs to
    // the higher tier: 249 is still the first and 250 the second.
    for (const auto& [balance, expected] : std::vector<std::pair<int, int>>{{0, 1}, {249, 1}, {250, 2}, {500, 3}, {750, 4}, {1000, 4}})
    {
        Player().Bank().Set(CurrencyType::Freemium1, balance, true);
        EXPECT_EQ(tier(), expected) << balance;
    }
    // The balance is still 1000 from the last row. That is only a fifth of 5000, so the sprite
    // falls from the fourth tier to the first.
    m_settings.m_storagesData[0]->m_evolutions[0]->m_storageCapacity = 5000;
    NotificationSystem::Publish(StorageUpgradeEvent({CurrencyType::Freemium1, 0}));
    EXPECT_EQ(tier(), 1) << "a larger storage is less full";
    // With the capacity back at 1000 the first currency would give the fourth tier, so the first
    // tier below can only come from the change of currency.
    m_settings.m_storagesData[0]->m_evolutions[0]->m_storageCapacity = 1000;
    display.m_currency = CurrencyType::Freemium2;
    NotificationSystem::Publish(BankUpdateEvent());
    EXPECT_EQ(tier(), 1) << "nothing can hold any";
}
} // namespace
