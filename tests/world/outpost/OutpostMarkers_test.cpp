// What the markers of outposts on the real world map show, and what a tap on them does.
#include "world/map/WorldMapVisit.h"

#include "base/Mine.h"
#include "core/language/LanguageManager.h"
#include "core/look/ColorPalette.h"
#include "core/util/Utils.h"
#include "engine/render/Graphics.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "events/WorldmapEvents.h"
#include "presentation/popup/PopupSystem.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"
#include "world/map/OpponentCollection.h"
#include "world/map/WorldMapPopup.h"
#include "world/outpost/OpenOutpost.h"
#include "world/outpost/OutpostEvents.h"
#include "world/outpost/OutpostShieldDisplay.h"

#include <gmock/gmock.h>

namespace
{
// Each test puts a single outpost on the map through Show and then reads the marker it gets back,
// the popups or the mine behind it.
class OutpostMarkersTest : public WorldMapVisit
{
protected:
    static int Now() { return Quorvel::Utils::Timestamp(true); }
    /// Shows an outpost as after a reply of the server, and returns its marker.
    OpenOutpost& Show(OutpostState p_state)
    {
        ShowMap(2);
        Live(0.5);
        if (p_state.m_nameKey.empty())
            p_state.m_nameKey = "MapMeadow"; // its mine digs gold, which every player can store
        // The new list is assigned only after the outpost is built, and assigning it announces
        // nothing; the event follows so that its listeners find the new list.
        StagesContainer::Outposts().clear(); // else the new one would take over the last harvest
        _outpost = std::make_shared<Outpost>(p_state);
        StagesContainer::Outposts() = {_outpost};
        NotificationSystem::Publish(WorldmapUpdateEvent());
        Live(0.5);
        // A marker is recognised by the name of its parent: location index 3, for example, is
        // looked for under "Slot3".
        const std::string slot = fmt::format("Slot{}", _outpost->LocationIndex());
        for (const auto& marker : m_world->FindComponents<OpenOutpost>())
            if (marker->Owner().Parent()->Name() == slot)
                return *marker;
        // A reference cannot be null, so a missing marker ends the test here with an exception.
        throw std::runtime_error("no marker");
    }
    /// The changing parts of the marker that are visible.
    static std::vector<std::string> Parts(const OpenOutpost& p_marker)
    {
        // The order is fixed as Shield, Attacked, Harvest, and expected lists must follow it. Find
        // is dereferenced unchecked, so a marker needs all three children even while they are
        // hidden.
        std::vector<std::string> parts;
        for (const char* const part : {"Shield", "Attacked", "Harvest"})
            if (p_marker.Owner().Find(part)->IsActive())
                parts.emplace_back(part);
        return parts;
    }
    // Name of the first popup, or an empty string when none is open, which is how a case says that
    // a tap opens no window.
    std::string PopupName()
    {
        const SceneObject& popups = Part("View/Map/Popups");
        return popups.ChildCount() == 0 ? "" : popups.ChildAt(0).Name();
    }

    std::shared_ptr<Outpost> _outpost;
};

TEST_F(OutpostMarkersTest, TellWhoseItIsAndWhatHappensThere)
{
    struct Case
    {
        const char* m_what;
        // Designated initialisers must keep the order in which OutpostState declares its fields,
        // or the cases don't compile.
        OutpostState m_state;
        // A key of the palette, not the colour itself.
        const char* m_colour;
        std::vector<std::string> m_parts;
        const char* m_popup; ///< after a tap
    };
    const int soon = Now() + 5000;
    // With both a protection and an attack, only the shield is expected. A last harvest at 1 lies
    // so far back that the mine is full, and then a tap harvests instead of opening a popup.
    const std::vector<Case> cases{
        {"nobody's", {}, "UnitOpponent", {}, "UIPopupConfirmBattle"},
        {"a rival's", {.m_ownerName = "Mira"}, "UnitPVP", {}, "UIPopupConfirmBattle"},
        {"a rival's, taken just now", {.m_ownerName = "Mira", .m_protectedUntil = soon}, "UnitPVP", {"Shield"}, "UIPopupConfirmBattle"},
        {"fought for", {.m_ownerName = "Mira", .m_attackedBy = "Bob"}, "UnitPVP", {"Attacked"}, "UIPopupConfirmBattle"},
        {"protected and fought for",
         {.m_ownerName = "Mira", .m_attackedBy = "Bob", .m_protectedUntil = soon},
         "UnitPVP",
         {"Shield"},
         "UIPopupConfirmBattle"},
        {"own and harvested", {.m_ownedByMe = true, .m_lastHarvestAt = Now()}, "UnitPlayer", {}, "ConfirmOpenOutpost"},
        {"own and full", {.m_ownedByMe = true, .m_lastHarvestAt = 1}, "UnitPlayer", {"Harvest"}, ""}};
    for (const Case& each : cases)
    {
        SCOPED_TRACE(each.m_what);
        OpenOutpost& marker = Show(each.m_state);
        EXPECT_EQ(marker.m_image->m_color, ColorPalette::Get(each.m_colour));
        EXPECT_EQ(marker.m_title->m_text, _outpost->OwnerName());
        EXPECT_EQ(Parts(marker), each.m_parts);
        // Called directly, so the result doesn't depend on where the marker lies on the screen.
        marker.Open();
        EXPECT_EQ(PopupName(), each.m_popup);
    }
}

TEST_F(OutpostMarkersTest, AFullBankRefusesTheHarvest)
{
    OpenOutpost& marker = Show({.m_ownedByMe = true, .m_lastHarvestAt = 1});
    const CurrencyType currency = _outpost->Mine()->m_type;
    BankAccount& bank = Session::UserCurrent()->Bank();
    bank.Set(currency, BankAccount::GetMax(currency), true);
    // Drops the requests made so far, so that the check below sees only what Harvest sends.
    TakeRequests();
    marker.Harvest();
    Live(0.5);
    EXPECT_THAT(TakeRequests(), testing::IsEmpty());
    EXPECT_NE(marker.m_harvestBackgroundImage->m_color, Color(1, 1, 1, 1));
    // The same state with room in the bank opens no popup; with a full one the tap falls back to
    // the window.
    marker.Open();
    EXPECT_EQ(PopupName(), "ConfirmOpenOutpost");
}

TEST_F(OutpostMarkersTest, ShowTheHarvestAsSoonAsItIsPossible)
{
    const OpenOutpost& marker = Show({.m_ownedByMe = true, .m_lastHarvestAt = Now()});
    Mine& mine = *_outpost->Mine();
    const auto produceFor = [&](int p_seconds)
    {
        m_world->GetClock().SetDeviceDate(m_world->GetClock().DeviceDate() + p_seconds);
        return mine.UpdateProduction();
    };
    // Steps of one second stop at the first moment UpdateProduction reports true; a longer step
    // could jump past the exact threshold checked below. The assertion leaves the test if a
    // harvest is available too early.
    while (!produceFor(1))
        ASSERT_FALSE(mine.AvailableHarvest());
    NotificationSystem::Publish(MineOutpostGenerateEvent{_outpost});
    EXPECT_FALSE(mine.AvailableHarvest()) << "it holds exactly the threshold";
    // The test publishes no second event after this, so the marker has to notice by itself that
    // the mine has passed the threshold.
    produceFor(10);
    Live(0.1);
    EXPECT_THAT(Parts(marker), testing::ElementsAre("Harvest"));
}

TEST_F(OutpostMarkersTest, UnderTheCloudsOnlyItsPlaceIsKnown)
{
    // The outpost is owned and protected, yet neither its title nor its shield may show.
    OpenOutpost& marker = Show({.m_nameKey = "MapQuarry", .m_ownerName = "Mira", .m_protectedUntil = Now() + 5000});
    EXPECT_EQ(marker.m_icon->m_sprite, marker.m_aboveCloudsSprite);
    EXPECT_FALSE(marker.m_title->IsEnabled());
    EXPECT_THAT(Parts(marker), testing::IsEmpty());
    // The map needs time to arrive; without the wait the icon could still be moving when it is
    // tapped.
    WorldMapPopup::AnimatePosition({-1130, -330});
    Live(2);
    Tap(marker.m_icon->Owner());
    EXPECT_EQ(PopupName(), "UIPopupConfirmBattle");
}

TEST_F(OutpostMarkersTest, AShieldThatWentUpWhileTheMapWasClosedIsPlayedOnce)
{
    Show({});
    OpenWorldmap::DisplayWorldMap(false);
    const OutpostState conquered{.m_nameKey = "MapMeadow", .m_ownedByMe = true, .m_protectedUntil = Now() + 5000, .m_lastHarvestAt = Now()};
    // The second reply brings nothing new, yet the pending animation must survive it. Each outpost
    // is built before the list is replaced, so its predecessor is still there to take the flag
    // from.
    for (int reply = 0; reply < 2; ++reply)
        StagesContainer::Outposts() = {std::make_shared<Outpost>(conquered)};
    EXPECT_TRUE(StagesContainer::Outposts()[0]->ShieldAnimation());
    ShowMap(2);
    EXPECT_FALSE(StagesContainer::Outposts()[0]->ShieldAnimation());
}

class ConquestTest : public OutpostMarkersTest
{
protected:
    /// Conquers an outpost, whose marker appears now.
    void Conquer()
    {
        // Starts with nobody's outpost and then swaps the list directly; Show would clear it
        // first, and the change of owner would be lost.
        Show({});
        StagesContainer::Outposts() = {std::make_shared<Outpost>(OutpostState{.m_nameKey = "MapMeadow", .m_ownedByMe = true})};
        m_world->FindComponent<OpponentCollection>()->UpdateDisplay();
    }
    /// The war point that flies to the player's bar; null when there is none.
    const SceneObject* WarPoint() const { return m_world->Find("Interface/UserBar/League/LeaguePoint"); }
};

TEST_F(ConquestTest, SendsWarPointsFromAPlaceOnTheScreen)
{
    // One wide screen (about 2.17 to 1) and one nearly square (1.33 to 1), each with the map in
    // place and pushed away.
    for (const glm::ivec2& size : {glm::ivec2(2340, 1080), glm::ivec2(2048, 1536)})
        for (const bool isPushedAway : {false, true})
        {
            Graphics::SetSize(size.x, size.y);
            Conquer();
            Live(0.8);
            EXPECT_FALSE(WarPoint()) << "the player sees the marker first";
            // Moved after the marker has appeared but before the point starts, somewhere between
            // 0.8 and 1.1 seconds, so the start must be fitted to the screen at that moment.
            if (isPushedAway)
                Part("View/Map").GetComponent<RectTransform>()->SetAnchoredPosition({-1000, 500});
            Live(0.3);
            ASSERT_TRUE(WarPoint());
            EXPECT_TRUE(Rect({0, 0}, glm::vec2(size)).Contains(glm::vec2(WarPoint()->Position())));
            Live(2);
            EXPECT_FALSE(WarPoint());
        }
}

TEST_F(ConquestTest, SendsNoWarPointsBehindAWindow)
{
    Conquer();
    Live(0.5);
    // With no popup open the back key opens one, and the second press closes it. By then 2.5
    // seconds have passed, well beyond the usual start, so the point has waited and not been
    // dropped.
    PressBackKey();
    ASSERT_TRUE(PopupSystem::DisplayingPopup());
    Live(2);
    EXPECT_FALSE(WarPoint());
    PressBackKey();
    Live(0.3);
    EXPECT_TRUE(WarPoint());
}

TEST_F(OutpostMarkersTest, TheShieldTellsWhy)
{
    // Both reasons for a shield hold at once, and the text about the retry must win although the
    // protection lasts longer.
    const OpenOutpost& marker = Show({.m_ownerName = "Mira", .m_protectedUntil = Now() + 5000, .m_cannotAttackUntil = Now() + 50});
    Tap(*marker.Owner().Find("Shield"));
    EXPECT_EQ(PopupName(), "ShieldInfo");
    const auto text = Part("View/Map/Popups").GetComponentInChildren<OutpostShieldDisplay>()->m_text;
    EXPECT_EQ(text->m_text, Quorvel::LanguageManager::GetStringForKey("worldmap.status.retry"));
}
} // namespace
