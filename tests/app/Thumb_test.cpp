// Taps by a thumb, which is never quite still: nearly all of them count, and quick ones do no harm.
#include "app/plan/PlanVisit.h"
#include "app/popups/PopupExamples.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/UnitMove.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/ScrollView.h"
#include "plan/edit/GroupEdition.h"
#include "presentation/input/ElementInteraction.h"
#include "world/map/OpenWorldmap.h"

#include <SDL.h>
#include <cstdlib>
#include <fmt/format.h>
#include <glm/gtc/constants.hpp>
#include <numeric>
#include <random>

namespace
{
// Taps the game as a moving thumb does and measures how many taps have their effect, then checks
// that quick taps in a row do no harm. For the measurement, TakeInHand sets the screen, a function
// gives the places to tap, and ExpectThatTapsCount goes round them with TapByThumb and compares
// the share that raised m_counted with a limit. Buttons, buildings and banners get a counter in
// place of their action, while squads are counted by the window they open. The tests with quick
// taps use exact taps and the game's own actions.
struct Device
{
    const char* m_name;
    glm::ivec2 m_size;
    float m_dpi;
};
// The density matters as much as the size, since the thumb is measured in millimetres: 3 mm are
// about 47 pixels on the phone and 31 on the tablet.
constexpr Device kDevices[]{{"phone", {2340, 1080}, 400}, {"tablet", {2048, 1536}, 264}};

class ThumbTest : public PlanVisit
{
protected:
    // A fixed start gives the same thumb in each run with the same standard library. Another order
    // or number of draws changes the taps that follow.
    static constexpr int kSeed = 43;

    // Takes the pretended density back, which would otherwise outlive this test.
    ~ThumbTest() override { Input::PretendDpi(0); }

    float Between(float p_least, float p_most) { return std::uniform_real_distribution(p_least, p_most)(m_chance); }
    // A step in a random direction, in pixels. The length is drawn evenly and not the area, so
    // short distances from the middle are as frequent as long ones.
    glm::vec2 AnyWay(float p_leastMillimetres, float p_mostMillimetres)
    {
        const float angle = Between(0, glm::two_pi<float>());
        return Between(p_leastMillimetres, p_mostMillimetres) * Input::Dpi() / 25.4f * glm::vec2(std::cos(angle), std::sin(angle));
    }
    /// Taps for 100 to 300 ms, up to 3 mm beside the middle, and moves all the time.
    void TapByThumb(const glm::vec2& p_middle)
    {
        constexpr double kStep = 0.05;
        const glm::vec2 place = p_middle + AnyWay(0, 3), way = AnyWay(0.3f, 1.6f);
        // The press lasts one frame more than the steps: 1 step gives 100 ms between down and up,
        // 5 steps give 300 ms.
        const int steps = std::uniform_int_distribution(1, 5)(m_chance);
        // Puts the finger at this share of its way and runs one frame, so the game sees the events
        // one by one and with time between them.
        const auto touch = [&](Input::Event::Kind p_kind, float p_share)
        {
            Input::Feed({p_kind, 1, place + way * p_share, 0, {}});
            Frame(kStep);
        };
        touch(Input::Event::Kind::TouchDown, 0);
        for (int i = 1; i <= steps; ++i)
            touch(Input::Event::Kind::TouchMove, static_cast<float>(i) / static_cast<float>(steps));
        touch(Input::Event::Kind::TouchUp, 1);
        // Half a second of rest, so that the next tap is not taken for a quick second one and a
        // window has time to open.
        for (int i = 0; i < 2; ++i)
            Frame(0.25);
    }

    // Has to come before places are measured, because the layout follows the size of the screen.
    // The second of game time lets it settle.
    void TakeInHand(const Device& p_device)
    {
        m_device = p_device.m_name;
        Graphics::SetSize(p_device.m_size.x, p_device.m_size.y);
        Input::PretendDpi(p_device.m_dpi);
        Live(1);
    }
    /// Taps the places that p_places gives, and expects that nearly all taps count. The environment variable TAPS sets their number.
    void ExpectThatTapsCount(const char* p_on, const std::function<std::vector<glm::vec2>()>& p_places)
    {
        const char* const wish = getenv("TAPS");
        const int taps = wish ? std::atoi(wish) : 25;
        // Reset before the first call of p_places, as that function may do the counting itself.
        m_counted = 0;
        auto places = p_places();
        for (int i = 0; i < taps; ++i)
        {
            ASSERT_FALSE(places.empty()) << p_on;
            // Goes round the places: with 4 of them, the fifth tap is on the first again.
            TapByThumb(places[static_cast<std::size_t>(i) % places.size()]);
            // Asked again after each tap, also the last, because the tap may have scrolled a list
            // or opened a window that this call has to count.
            places = p_places();
        }
        const double share = static_cast<double>(m_counted) / taps;
        if (wish)
            fmt::print("| {} | {} | {:.1f} % |\n", m_device, p_on, 100 * share);
        // With 25 taps, 22 have to count, so 3 may miss.
        EXPECT_GE(share, 0.88) << p_on << ", " << m_device;
    }
    /// Replaces what a tap does by a counter.
    void Count(Callbacks& p_clicks)
    {
        // Clearing first removes the real action, so a tap opens nothing that would cover the next
        // place. It also keeps a second call from adding a second counter.
        p_clicks = {};
        p_clicks.Add([this] { ++m_counted; });
    }

    /// The middle of the visible part of each building.
    std::vector<glm::vec2> Buildings()
    {
        // Looks at a point every 16 pixels. Points covered by the interface or by another building
        // do not count for a building, so its middle moves to the part one can see.
        constexpr int kGrid = 16;
        std::map<const SceneObject*, std::vector<glm::vec2>> seen;
        for (int x = 0; x < Graphics::Size().x; x += kGrid)
            for (int y = 0; y < Graphics::Size().y; y += kGrid)
                if (const auto* const building = BuildingAt({x, y}))
                    seen[building].emplace_back(x, y);
        std::vector<glm::vec2> middles;
        for (const auto& [building, points] : seen)
            middles.push_back(std::accumulate(points.begin(), points.end(), glm::vec2(0)) / static_cast<float>(points.size()));
        return middles;
    }
    static const SceneObject* BuildingAt(const glm::vec2& p_point)
    {
        // The interface lies in front of the camp and takes the tap first.
        if (InputSystem::PointIsOverUI(p_point))
            return nullptr;
        // Takes the first hit that belongs to an enabled element and passes over hits on other
        // things. The collider may sit on a child, so the element is looked for upwards from it.
        for (const RaycastHit& hit : Physics::RaycastAll(Camera::Main()->ScreenPointToRay(p_point), 500))
            if (const auto* const building = hit.m_collider->Owner().GetComponentInParent<ElementInteraction>();
                building && building->m_enabled)
                return &building->Owner();
        return nullptr;
    }
    /// Middles of the buttons in reach: outside scroll views, or with p_inLists wholly visible in one. These buttons then only count taps.
    std::vector<glm::vec2> Buttons(bool p_inLists)
    {
        std::vector<glm::vec2> middles;
        for (const auto& button : ButtonsInReach())
        {
            const auto* const list = button->Owner().GetComponentInParent<ScrollView>();
            // A button outside lists gets an empty view, which cannot contain it, so with
            // p_inLists it is left out without a case of its own.
            const Rect view = list ? list->GetRect().ScreenRect() : Rect(), place = button->GetRect().ScreenRect();
            // Testing two opposite corners is enough for upright rectangles. A button cut off by
            // the edge of its list is skipped, as its middle may be hidden.
            if (p_inLists ? !view.Contains(place.m_min) || !view.Contains(place.Max()) : list != nullptr)
                continue;
            Count(button->m_onClick);
            middles.push_back(place.Center());
        }
        return middles;
    }

    const char* m_device = "";
    int m_counted = 0;
    std::mt19937 m_chance{kSeed};
};

TEST_F(ThumbTest, NearlyEveryTapCounts)
{
    // Tutorial steps would otherwise get in the way of the taps.
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    for (const Device& device : kDevices)
    {
        TakeInHand(device);
        InputSystem::m_enabled = false; // a building behind the buttons must not take taps that miss them
        // The places are measured once, when the lambda is made, since these buttons stay where
        // they are.
        ExpectThatTapsCount("buttons", [places = Buttons(false)] { return places; });
        // Has to be on again for the buildings, which take their taps through it.
        InputSystem::m_enabled = true;

        for (const auto& building : m_world->FindComponents<ElementInteraction>())
            Count(building->m_onClick);
        ExpectThatTapsCount("buildings", [places = Buildings()] { return places; });

        OpenWorldmap::DisplayWorldMap(true);
        Live(3);
        // Measured anew after each tap: a moving thumb can scroll the list a little, and other
        // markers may then be wholly visible.
        ExpectThatTapsCount("markers of the world map", [&] { return Buttons(true); });
        OpenWorldmap::DisplayWorldMap(false);

        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupLeague"), BlurMode::Normal, false, true);
        Live(1);
        ExpectThatTapsCount("rows of a list", [&] { return Buttons(true); });
        PopupSystem::CloseAllPopups();
    }
}

TEST_F(ThumbTest, NearlyEveryTapOnASquadOfAPlanOpensItsEditor)
{
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    Session::UserCurrent()->m_plans.clear();
    AddPlan("Map/MapFord", 3);
    OpenPlan("Map/MapFord");
    const auto squads = [&]
    {
        // A window that is open now was opened by the tap before, and adds 1. It has to be closed
        // before the next tap, or it would cover the squads.
        m_counted += PopupSystem::DisplayingPopup();
        PopupSystem::CloseAllPopups();
        std::vector<glm::vec2> middles;
        for (const auto& group : SquadGroup::m_allGroups)
            middles.push_back(ScreenPoint(group->m_move->Centroid()));
        return middles;
    };
    for (const Device& device : kDevices)
    {
        TakeInHand(device);
        ExpectThatTapsCount("squads of a plan", squads);
    }
}

TEST_F(ThumbTest, NearlyEveryPressOnABannerTakesIt)
{
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    Session::UserCurrent()->m_plans.clear();
    AddPlan("Map/MapFord", 3);
    OpenPlan("Map/MapFord");
    const auto banners = [&]
    {
        std::vector<glm::vec2> middles;
        for (const auto& group : SquadGroup::m_allGroups)
        {
            SceneObject& banner = *group->m_groupEdition->OrderObject;
            auto& interaction = *banner.GetComponent<ElementInteraction>();
            // Otherwise the moving thumb would drag the banner along.
            interaction.m_draggable = false;
            // Leaves the press as the one thing that counts, so a tap cannot count twice or start
            // something on release.
            interaction.m_onClick = interaction.m_onPointerUp = {};
            Count(interaction.m_onPointerDown); // the banner then stays where it is
            // Aims 1.25 units above the position of the banner and not at its foot.
            middles.push_back(ScreenPoint(banner.Position() + glm::vec3(0, 1.25f, 0)));
        }
        // A tap beside the banner may have opened the editor of a squad, which would hide the
        // banners from the next tap.
        PopupSystem::CloseAllPopups();
        return middles;
    };
    for (const Device& device : kDevices)
    {
        TakeInHand(device);
        ExpectThatTapsCount("banners of a plan", banners);
    }
}

/// A player with 1000 crystals.
class HastyThumbTest : public CampVisit
{
protected:
    HastyThumbTest()
    {
        // The account is changed while the game is closed, so the next start reads the new balance
        // and no running game writes over it.
        EndGame();
        ChangeAccount([](Value& p_account) { p_account["money"].AsDictionary()->Set("Premium", 1000); });
        ComeBack();
    }
    static int Crystals() { return Session::UserCurrent()->Bank().Get(CurrencyType::Premium); }
    /// The middle of a building on the screen.
    glm::vec2 Building(const std::string& p_name) const
    {
        // Projects the position of the object itself, without regard to what covers it, unlike the
        // middles that Buildings works out.
        return glm::vec2(Camera::Main()->WorldToScreen(m_world->Find("Buildings/" + p_name)->Position()));
    }
};

TEST_F(HastyThumbTest, QuickTapsBuyNothingThatTheFirstHasOpened)
{
    PopupExamples::OpenWith<PopupAccelerateHero>("UIPopupAccelerateOrBuyFeature")
        .UpdateForFeature(PopupExamples::LineInTraining(), PopupExamples::Line("unit.sculptor.name"));
    Live(0.5);
    // Measured while the first window is open. The taps below keep to this spot, where the shop
    // then has an offer.
    const glm::vec2 moreRoom = PopupPart("Window/Content/Second/Open").GetComponent<RectTransform>()->ScreenRect().Center();
    // The first tap opens the shop, the other four come too soon to buy. The pauses after the taps
    // are 0.3, 0, 0.3, 0 and 0.3 seconds.
    for (int taps = 0; taps < 5; ++taps)
    {
        Tap(moreRoom);
        Live(taps % 2 ? 0 : 0.3); // at 10 frames a second, this shows a pause of 0.31 seconds as 0.4
    }
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_item_shop"));
    EXPECT_EQ(Crystals(), 1000);
    Live(0.5);
    // The counterpart: after half a second more the same spot does buy, so the taps before were
    // held back and did not simply miss.
    Tap(moreRoom);
    EXPECT_LT(Crystals(), 1000) << "now he has seen the price";
}

TEST_F(HastyThumbTest, TwoQuickTapsOpenTheChatAndLeaveItOpen)
{
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    Live(1);
    const glm::vec2 chat = m_world->Find("Interface/Chat")->GetComponent<RectTransform>()->ScreenRect().Center();
    Tap(chat);
    Tap(chat); // hits the camp: the button has given way to the window
    EXPECT_TRUE(PopupSystem::PopupDisplayed("Chat"));
    Live(0.5);
    // Half a second later the same tap beside the window counts again and closes it.
    Tap(chat);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(HastyThumbTest, QuickTapsOnABuildingLeaveItsWindowOpen)
{
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    Live(1);
    const glm::vec2 treasury = Building("Treasury");
    // The first tap opens the window. The next three fall beside it at once and must not close it.
    for (int taps = 1; taps <= 4; ++taps)
    {
        Tap(treasury);
        EXPECT_TRUE(PopupSystem::DisplayingPopup()) << taps;
    }
    Live(0.5);
    Tap(treasury);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(HastyThumbTest, AWindowThatOpensDuringATapStaysOpen)
{
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    Live(1);
    const auto& squad = *SquadGroup::m_allGroups.at(0)->m_move;
    for (const glm::vec2& place : {Building("Treasury"), Building("HeroTent"), glm::vec2(Camera::Main()->WorldToScreen(squad.Centroid()))})
    {
        // The window opens between down and up. The release must neither close it as a tap beside
        // it nor open the window of what lies underneath.
        Touch(Input::Event::Kind::TouchDown, place);
        const Ref<SceneObject> attacks = PopupExamples::Open("UIPopupDefenseLogsRecent");
        Touch(Input::Event::Kind::TouchUp, place);
        // The Ref is tested first, as it is empty once the window has been destroyed. Being
        // current also rules out a second window on top.
        EXPECT_TRUE(attacks && PopupSystem::CurrentPopup() == attacks.Get());
        PopupSystem::CloseAllPopups();
        Live(1);
        // Without this, the check above would also pass at a place that does not react to taps at
        // all.
        Tap(place);
        EXPECT_TRUE(PopupSystem::DisplayingPopup()) << "a tap opens a window here";
        PopupSystem::CloseAllPopups();
        Live(1);
    }
}

/// The first tap closes the window of the treasury.
TEST_F(HastyThumbTest, TwoQuickTapsOnAnotherBuildingOpenItsWindow)
{
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    Live(1);
    for (const char* const other : {"GoldMine", "PeasantCamp", "HeroTent"})
    {
        PopupSystem::CloseAllPopups();
        // Longer than the time in which taps count as quick, so the tap on the treasury is taken.
        Live(0.6);
        Tap(Building("Treasury"));
        Live(0.6);
        ASSERT_TRUE(PopupSystem::DisplayingPopup());
        for (int taps = 1; taps < 5; ++taps)
        {
            Tap(Building(other));
            // Tap 1 closes the treasury and leaves no window, tap 2 opens that of the other
            // building, and taps 3 and 4 must leave it open.
            EXPECT_EQ(PopupSystem::DisplayingPopup(), taps > 1) << other << ", tap " << taps;
        }
    }
}

TEST_F(HastyThumbTest, AnIncomingCallDuringAPressBuysNothing)
{
    ItemShopSystem::OpenItemShop();
    // Waits until the shop accepts taps. Otherwise the press would be ignored for being too quick,
    // and the test would prove nothing about the call.
    Live(0.5);
    const glm::vec2 offer = PopupPart("Window/Content/Offers/Fixed/ItemCell").GetComponent<RectTransform>()->ScreenRect().Center();
    Touch(Input::Event::Kind::TouchDown, offer);
    SDL_Event call{};
    call.type = SDL_APP_WILLENTERBACKGROUND;
    // Comes between down and up, as when a call takes the screen away. The press has to be dropped
    // there, so the release below finds nothing to complete.
    Input::FeedWindowEvent(call);
    Touch(Input::Event::Kind::TouchUp, offer);
    Live(0.5);
    EXPECT_EQ(Crystals(), 1000);
}
} // namespace
