// The game in the hand: a thumb never hits the middle, and is never quite still. Of its taps, nearly all have to count.
#include "app/plan/PlanVisit.h"
#include "app/popups/PopupExamples.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/UnitMove.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/ScrollView.h"
#include "presentation/input/ElementInteraction.h"
#include "world/map/OpenWorldmap.h"

#include <SDL.h>
#include <glm/gtc/constants.hpp>
#include <numeric>
#include <random>

namespace
{
class ThumbTest : public PlanVisit
{
protected:
    static constexpr int kSeed = 43;

    float Between(float p_least, float p_most) { return std::uniform_real_distribution(p_least, p_most)(m_chance); }
    glm::vec2 AnyWay(float p_leastMillimetres, float p_mostMillimetres)
    {
        const float angle = Between(0, glm::two_pi<float>());
        return Between(p_leastMillimetres, p_mostMillimetres) * Input::Dpi() / 25.4f * glm::vec2(std::cos(angle), std::sin(angle));
    }
    /// For 50 to 250 ms, up to 3 mm beside the middle, and on the way all the time.
    void TapByThumb(const glm::vec2& p_middle)
    {
        constexpr double kStep = 0.05;
        const glm::vec2 place = p_middle + AnyWay(0, 3), way = AnyWay(0.3f, 1.6f);
        const int steps = std::uniform_int_distribution(1, 5)(m_chance);
        const auto touch = [&](Input::Event::Kind p_kind, float p_share)
        {
            Input::Feed({p_kind, 1, place + way * p_share, 0, {}});
            Frame(kStep);
        };
        touch(Input::Event::Kind::TouchDown, 0);
        for (int i = 1; i <= steps; ++i)
            touch(Input::Event::Kind::TouchMove, static_cast<float>(i) / static_cast<float>(steps));
        touch(Input::Event::Kind::TouchUp, 1);
        for (int i = 0; i < 2; ++i)
            Frame(0.25);
    }

    /// Of so many taps, each on one of the places that can be tapped now.
    double ShareThatCounts(const std::function<std::vector<glm::vec2>()>& p_places)
    {
        constexpr int kTaps = 40;
        m_counted = 0;
        for (int i = 0; i < kTaps; ++i)
        {
            const auto places = p_places();
            if (places.empty())
                return 0;
            TapByThumb(places[static_cast<std::size_t>(i) % places.size()]);
        }
        return static_cast<double>(m_counted) / kTaps;
    }
    /// Instead of what a tap does.
    void Count(Callbacks& p_clicks)
    {
        p_clicks = {};
        p_clicks.Add([this] { ++m_counted; });
    }

    /// The middle of each building as it is seen.
    std::vector<glm::vec2> Buildings()
    {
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
        if (InputSystem::PointIsOverUI(p_point))
            return nullptr;
        for (const RaycastHit& hit : Physics::RaycastAll(Camera::Main()->ScreenPointToRay(p_point), 500))
            if (const auto* const building = hit.m_collider->Owner().GetComponentInParent<ElementInteraction>();
                building && building->m_enabled)
                return &building->Owner();
        return nullptr;
    }
    /// Those that are seen whole in something that can be dragged.
    std::vector<glm::vec2> ButtonsOfLists()
    {
        std::vector<glm::vec2> middles;
        for (const auto& button : ButtonsInReach())
        {
            const auto* const list = button->Owner().GetComponentInParent<ScrollView>();
            const Rect view = list ? list->GetRect().ScreenRect() : Rect(), place = button->GetRect().ScreenRect();
            if (!view.Contains(place.m_min) || !view.Contains(place.Max()))
                continue;
            Count(button->m_onClick);
            middles.push_back(place.Center());
        }
        return middles;
    }

    int m_counted = 0;
    std::mt19937 m_chance{kSeed};
};

/// On a phone and a tablet, as large as they are at the density of this screen.
TEST_F(ThumbTest, NearlyEveryTapCounts)
{
    constexpr double kEnough = 0.85;
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    for (const auto& size : {glm::ivec2(936, 432), glm::ivec2(1241, 931)})
    {
        SCOPED_TRACE(size.x);
        Graphics::SetSize(size.x, size.y);
        Live(1);
        for (const auto& building : m_world->FindComponents<ElementInteraction>())
            Count(building->m_onClick);
        EXPECT_GE(ShareThatCounts([places = Buildings()] { return places; }), kEnough) << "buildings";

        OpenWorldmap::DisplayWorldMap(true);
        Live(3);
        EXPECT_GE(ShareThatCounts([&] { return ButtonsOfLists(); }), kEnough) << "markers of the world map";
        OpenWorldmap::DisplayWorldMap(false);

        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupLeague"), BlurMode::Normal, false, true);
        Live(1);
        EXPECT_GE(ShareThatCounts([&] { return ButtonsOfLists(); }), kEnough) << "rows of a list";
        PopupSystem::CloseAllPopups();
    }
}

TEST_F(ThumbTest, NearlyEveryTapOnASquadOfAPlanOpensItsEditor)
{
    Graphics::SetSize(936, 432);
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    Session::UserCurrent()->m_plans.clear();
    AddPlan("Map/MapFord", 3);
    OpenPlan("Map/MapFord");
    const auto squads = [&]
    {
        m_counted += PopupSystem::DisplayingPopup();
        PopupSystem::CloseAllPopups();
        std::vector<glm::vec2> middles;
        for (const auto& group : SquadGroup::m_allGroups)
            middles.push_back(ScreenPoint(group->m_move->Centroid()));
        return middles;
    };
    EXPECT_GE(ShareThatCounts(squads), 0.85);
}

/// A rich player.
class HastyThumbTest : public CampVisit
{
protected:
    HastyThumbTest()
    {
        EndGame();
        ChangeAccount([](Value& p_account) { p_account["money"].AsDictionary()->Set("Premium", 1000); });
        ComeBack();
    }
    static int Crystals() { return Session::UserCurrent()->Bank().Get(CurrencyType::Premium); }
};

TEST_F(HastyThumbTest, TwoQuickTapsBuyNothingThatTheFirstHasOpened)
{
    PopupExamples::OpenWith<PopupAccelerateHero>("UIPopupAccelerateOrBuyFeature")
        .UpdateForFeature(PopupExamples::LineInTraining(), PopupExamples::Line("unit.sculptor.name"));
    Live(0.5);
    const glm::vec2 moreRoom = PopupPart("Window/Content/Second/Open").GetComponent<RectTransform>()->ScreenRect().Center();
    Tap(moreRoom);
    Tap(moreRoom);
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_item_shop"));
    EXPECT_EQ(Crystals(), 1000);
    Live(0.5);
    Tap(moreRoom);
    EXPECT_LT(Crystals(), 1000) << "now he has seen the price";
}

TEST_F(HastyThumbTest, TwoQuickTapsOpenTheChatAndLeaveItOpen)
{
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    Live(1);
    const glm::vec2 chat = m_world->Find("Interface/Chat")->GetComponent<RectTransform>()->ScreenRect().Center();
    Tap(chat);
    Tap(chat); // in the camp: the button has made room for the window
    EXPECT_TRUE(PopupSystem::PopupDisplayed("Chat"));
    Live(0.5);
    Tap(chat);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(HastyThumbTest, ACallBuysNothing)
{
    ItemShopSystem::OpenItemShop();
    Live(0.5);
    const glm::vec2 offer = PopupPart("Window/Content/Offers/Fixed/ItemCell").GetComponent<RectTransform>()->ScreenRect().Center();
    Touch(Input::Event::Kind::TouchDown, offer);
    SDL_Event call{};
    call.type = SDL_APP_WILLENTERBACKGROUND;
    Input::FeedWindowEvent(call);
    Touch(Input::Event::Kind::TouchUp, offer);
    Live(0.5);
    EXPECT_EQ(Crystals(), 1000);
}
} // namespace
