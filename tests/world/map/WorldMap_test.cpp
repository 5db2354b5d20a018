// A player opens the real world map over the camp.
#include "world/map/WorldMapVisit.h"

#include "app/SignFaults.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "events/WorldmapEvents.h"
#include "world/DailyMission.h"
#include "world/Map.h"
#include "world/PVEStage.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"
#include "world/map/BattleDisplay.h"
#include "world/map/MarkerNames.h"
#include "world/map/WorldMapPopup.h"
#include "world/map/WorldmapCampaign.h"
#include "world/outpost/OpenOutpost.h"
#include "world/outpost/PlayerDetailsDisplay.h"

#include <functional>
#include <gmock/gmock.h>

namespace
{
// Plays with the map as a player would: the helpers feed touches and the wheel to Input, let time
// pass with Live and then read the scene below "Worldmap". A battle's location is the index of its
// slot below "View/Map/Slots", and its marker is a child of that slot.
class WorldMapTest : public WorldMapVisit
{
protected:
    // Counts direct children by their own switch, whatever their parents are set to.
    int Shown(const std::string& p_groups)
    {
        const auto groups = Part(p_groups).Children();
        return static_cast<int>(std::ranges::count_if(groups, [](const auto& p_each) { return p_each->IsActiveSelf(); }));
    }
    /// Waits until the map has been still for a second, at most 20 seconds.
    void Rest()
    {
        glm::vec3 place(0);
        for (int i = 0; i < 20 && place != Part("View/Map").LocalPosition(); ++i)
        {
            place = Part("View/Map").LocalPosition();
            Live(1);
        }
    }
    /// Opens the map so that it moves to the next battle.
    void ShowNextBattle(int p_stage)
    {
        // ShowMap turns ForceZoom off and leaves the map open. It has to be closed and opened
        // again with the flag set, because the move belongs to the opening.
        ShowMap(p_stage);
        OpenWorldmap::DisplayWorldMap(false);
        WorldmapCampaign::ForceZoom = true;
        OpenWorldmap::DisplayWorldMap(true);
    }
    /// Drags from the middle of the screen. The finger holds still before it lets go.
    void Drag(const glm::vec2& p_way)
    {
        const glm::vec2 middle = glm::vec2(Graphics::Size()) * 0.5f;
        Touch(Input::Event::Kind::TouchDown, middle);
        for (const float share : {0.25f, 0.5f, 0.75f, 1.0f})
            Touch(Input::Event::Kind::TouchMove, middle + p_way * share);
        // Holding still takes the speed out of the drag. A movement after the release is then the
        // map's own decision and not the swing of the finger.
        Live(1);
        Touch(Input::Event::Kind::TouchUp, middle + p_way);
    }
    /// The way from the first battle's marker to the camp button, in pixels.
    glm::vec2 WayBelowAButton()
    {
        // Slot 1 holds the marker of stage 0, so this works only when the map was opened at that
        // stage.
        const auto middle = [](const SceneObject& p_part) { return p_part.GetComponent<RectTransform>()->ScreenRect().Center(); };
        return middle(Part("Buttons/Camp")) - middle(*Slot(1).ChildAt(0).Find("Picture"));
    }
    /// The distance that the map glides until it rests.
    float WayByItself()
    {
        // Measures the straight line between start and end, so a map that went away and came back
        // gives 0.
        const glm::vec3 from = Part("View/Map").LocalPosition();
        Live(1);
        Rest();
        return glm::distance(from, Part("View/Map").LocalPosition());
    }
    /// The slots with a marker of a battle.
    std::vector<int> Battles()
    {
        // The slots are visited in order, so the result is ascending and can be compared with
        // ElementsAre.
        std::vector<int> slots;
        for (int i = 0; i < static_cast<int>(Part("View/Map/Slots").ChildCount()); ++i)
            if (Slot(i).GetComponentInChildren<BattleDisplay>())
                slots.push_back(i);
        return slots;
    }
    SceneObject& Slot(int p_index) { return Part("View/Map/Slots").ChildAt(static_cast<std::size_t>(p_index)); }
    float Zoom() { return Part("View/Map").LocalScale().x; }
    // Announces a change as the parser does after an answer of the server, and gives the map a
    // short frame to react.
    void Refresh()
    {
        NotificationSystem::Publish(WorldmapUpdateEvent());
        Frame(0.01);
    }
    // The raid comes without a location; the map chooses a free slot when it shows the marker.
    static std::shared_ptr<PVEStage> AddRaid(const std::string& p_key)
    {
        const auto raid = std::make_shared<PVEStage>(-1, p_key, nullptr, Price());
        StagesContainer::AddNewBattle(raid);
        return raid;
    }
};

TEST_F(WorldMapTest, HidesTheCampAndGivesItBack)
{
    ASSERT_TRUE(Camera::Main());
    ShowMap(0);
    Frame();
    // The camp has the main camera, so its absence shows that the camp isn't drawn below the map.
    EXPECT_FALSE(Camera::Main());
    EXPECT_TRUE(OpenWorldmap::WorldmapDisplayed());
    Tap(Part("Buttons/Camp"));
    EXPECT_TRUE(Camera::Main());
    EXPECT_FALSE(OpenWorldmap::WorldmapDisplayed());
    Live(0.5); // a quick second tap in the same place presses nothing
    Tap(*m_world->Find("Interface/WorldMap"));
    EXPECT_TRUE(OpenWorldmap::WorldmapDisplayed());
}

TEST_F(WorldMapTest, CloudsHideWhatTheCampaignHasNotOpened)
{
    // The additional stage after the stables has no clouds of its own.
    for (const auto& [stage, clouds] : std::map<int, int>{{0, 19}, {2, 17}, {12, 7}, {13, 7}, {14, 6}, {19, 1}, {20, 0}})
    {
        ShowMap(stage);
        EXPECT_EQ(Shown("View/Map/Clouds"), clouds) << stage;
        // Each cloud has a shadow in a second group, and both must vanish together.
        EXPECT_EQ(Shown("View/Map/CloudShadows"), clouds) << stage;
    }
}

TEST_F(WorldMapTest, CloudsPartOverTheStageThatWasJustOpened)
{
    // Both flags are read when the map opens, so they are set before that.
    WorldmapCampaign::CloudAnimation = WorldmapCampaign::CampaignUpdated = true;
    ShowMap(3);
    // Stage 3 opens with the 17 clouds that stage 2 still had. One of them parts and leaves 16.
    EXPECT_EQ(Shown("View/Map/Clouds"), 17);
    const auto cloud = Part("View/Map/Clouds").ChildAt(2).GetComponentInChildren<Image>();
    // The cloud waits about a second before it parts. After 2.5 seconds it must have begun to
    // fade, and 3 seconds later it must be gone and the flag cleared.
    Live(2.5);
    EXPECT_LT(cloud->m_color.a, 1);
    Live(3);
    EXPECT_EQ(Shown("View/Map/Clouds"), 16);
    EXPECT_FALSE(WorldmapCampaign::CloudAnimation);
}

/// The clouds part a second after the map has opened.
TEST_F(WorldMapTest, AMapThatWasLeftAtOnceStaysClosedInTheNextScene)
{
    // The second way does nothing itself: there the change of the scene alone has to close the
    // map.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"camp button", [this] { Tap(Part("Buttons/Camp")); }},
        {"plan of an outpost", [] {}},
    };
    for (const auto& [name, leave] : ways)
    {
        SCOPED_TRACE(name);
        WorldmapCampaign::CloudAnimation = WorldmapCampaign::CampaignUpdated = true;
        ShowMap(3);
        // After 0.3 seconds the clouds are still waiting to part. Leaving now tests that the
        // waiting animation doesn't bring the map back later.
        Live(0.3);
        leave();
        Session::LoadUserOutpost(Assets::Load<Map>("Map/MapMeadow"));
        FinishLoading();
        Live(1);
        EXPECT_FALSE(OpenWorldmap::WorldmapDisplayed());
        // Returns to the camp, so that the second way starts from the same scene as the first.
        Session::LoadUserCamp();
        FinishLoading();
        Live(1);
    }
}

TEST_F(WorldMapTest, ShowsTheNextBattleAndAnnouncesWhatLiesBeyond)
{
    // Without raids and opponents the campaign's battle is the only marker that can appear.
    StagesContainer::ClearAllStages(true);
    ShowMap(2);
    EXPECT_THAT(Battles(), testing::ElementsAre(7));
    const auto beyond = Part("View/Map/AboveClouds").Children();
    // The name must occur exactly once: a boss that is announced twice would be as wrong as none.
    EXPECT_THAT(std::ranges::count(beyond, "Slot13", [](const auto& p_each) { return p_each->Name(); }), 1) << "the first boss";
    ShowMap(kAfterCampaign);
    EXPECT_THAT(Battles(), testing::IsEmpty());
}

TEST_F(WorldMapTest, NewRaidsAppearOneAfterTheOther)
{
    StagesContainer::ClearAllStages(true);
    ShowMap(6);
    const auto first = AddRaid("raid.poachers"), second = AddRaid("raid.smugglers");
    const auto rival = std::make_shared<PVPStage>(-1, "Bob", "7", nullptr, Price());
    StagesContainer::AddNewBattle(rival);
    Refresh();
    // Right after the refresh only the campaign's battle is there, in slot 13. The two raids and
    // the rival wait for their turn.
    EXPECT_THAT(Battles(), testing::ElementsAre(13));
    const auto countAfter = [&](double p_seconds)
    {
        Live(p_seconds);
        return Battles().size();
    };
    // The counts include the campaign's battle. One marker more is there after 0.7, 1.2 and 1.7
    // seconds.
    EXPECT_EQ(countAfter(0.7), 2u);
    EXPECT_EQ(countAfter(0.5), 3u);
    EXPECT_EQ(countAfter(0.5), 4u);
    // The chosen slots are written back to the battles. They must come before the campaign's slot
    // 13.
    for (const int slot : {first->m_location, second->m_location, rival->m_location})
        EXPECT_TRUE(slot >= 0 && slot < 13) << slot;

    // A raid keeps its place until its marker has gone.
    const int place = rival->m_location;
    StagesContainer::RemoveOldBattle(rival);
    Refresh();
    EXPECT_THAT(Battles(), testing::Contains(place));
    Live(3);
    EXPECT_THAT(Battles(), testing::Not(testing::Contains(place)));
}

TEST_F(WorldMapTest, OnlyStarsOfTheLastBattleRiseFromItsMarker)
{
    StagesContainer::ClearAllStages(true);
    const auto mission = std::make_shared<ZerkavonsDailyMission::DailyMission>();
    mission->m_startedAt = 1;
    mission->m_missionPointsGoal = 5;
    Session::SetMissionCurrent(mission);
    // The goal is 5 points. After 2 earlier points the new one rises as one star, not three. After
    // 5 the mission is full, so the next point adds nothing and no star rises.
    for (const auto& [before, stars] : {std::pair(2, 1), std::pair(5, 0)})
    {
        ShowMap(6);
        const auto raid = AddRaid("raid.poachers");
        Refresh();
        Live(1);
        // The mission is shared by both rounds and starts each of them without points.
        mission->m_missionPoints = 0;
        mission->AddPoint(before); // for a battle of the campaign, whose marker shows no stars
        mission->AddPoint(1);
        // The raid is removed after its point was added, because the stars rise when its marker
        // leaves.
        StagesContainer::RemoveOldBattle(raid);
        Refresh();
        Live(0.5);
        int risen = 0;
        for (const auto& part : Slot(raid->m_location).Children())
            risen += part->Name() == "MissionPoint";
        EXPECT_EQ(risen, stars) << before;
    }
}

TEST_F(WorldMapTest, NewRaidsTakeNoPlaceOfAnOpponent)
{
    StagesContainer::ClearAllStages(true);
    ShowMap(6);
    for (const char* const name : {"Bob", "Cleo", "Dora", "Emil", "Finn", "Greta"})
        StagesContainer::AddNewBattle(std::make_shared<PVPStage>(-1, name, name, nullptr, Price()));
    Refresh();
    Live(2);
    const std::vector<int> before = Battles();
    // Six opponents and the battle of the campaign.
    ASSERT_EQ(before.size(), 7u);
    AddRaid("raid.poachers");
    AddRaid("raid.smugglers");
    Refresh();
    Live(2);
    // Nobody may be moved to make room: the slots from before must all still be taken, with two
    // more for the raids.
    EXPECT_THAT(Battles(), testing::IsSupersetOf(before));
    EXPECT_EQ(Battles().size(), 9u);

    // The markers of opponents that have gone are shown once more.
    for (const auto& opponent : std::vector(StagesContainer::PVPStages()))
        StagesContainer::RemoveOldBattle(opponent);
    for (const auto& raid : StagesContainer::PVEStages())
        raid->m_location = -1; // as after a restart
    Refresh();
    // The raids have lost their places and look for new ones while the markers of the six
    // opponents are still leaving. Nine slots in use show that no raid was put on top of one of
    // them.
    EXPECT_EQ(Battles().size(), 9u);
}

TEST_F(WorldMapTest, OneMarkerAtATimeAsksForABattle)
{
    ShowMap(0);
    // The reference turns false when the object is destroyed, which is how the test sees that the
    // hint has gone.
    const Ref<SceneObject> hint = Instantiate(*Assets::LoadTemplate("lessons/Worldmap"));
    Live(0.3);
    ASSERT_TRUE(hint);
    Tap(*Slot(1).ChildAt(0).Find("Picture"));
    EXPECT_FALSE(hint) << "it would cover the question";
    EXPECT_EQ(WorldMapPopup::BattleToConfirm(), Session::CampaignCurrent());
    EXPECT_EQ(Part("View/Map/Popups").ChildCount(), 1u);
    // Two events, because each remembers whether somebody took it. The first closes the question;
    // the second finds nothing left to close.
    const BackButtonEvent back, again;
    NotificationSystem::Publish(back);
    // Gives the closed popup a frame to disappear before the second event and the count below.
    Frame();
    EXPECT_TRUE(back.IsTaken()) << "nobody wants to leave the game";
    NotificationSystem::Publish(again);
    EXPECT_FALSE(again.IsTaken()) << "now he does";
    EXPECT_FALSE(WorldMapPopup::BattleToConfirm());
    EXPECT_EQ(Part("View/Map/Popups").ChildCount(), 0u);
}

/// The map asks the server when it opens: the answer often comes while a finger is down.
TEST_F(WorldMapTest, ATapReachesItsMarkerThoughTheMapIsRefreshed)
{
    ShowMap(0);
    Live(0.3);
    const glm::vec2 marker = Slot(1).ChildAt(0).Find("Picture")->GetComponent<RectTransform>()->ScreenRect().Center();
    Input::Feed({Input::Event::Kind::TouchDown, 1, marker, 0, {}});
    Frame();
    // The refresh comes between press and release. If it built the markers anew, the pressed
    // button would be gone and the release would hit nothing.
    Refresh();
    Input::Feed({Input::Event::Kind::TouchUp, 1, marker, 0, {}});
    Frame();
    EXPECT_EQ(WorldMapPopup::BattleToConfirm(), Session::CampaignCurrent());
}

TEST_F(WorldMapTest, ZoomsBetweenItsLimitsAndRemembersWhereItWas)
{
    ShowMap(0);
    TurnWheel(1);
    // TurnWheel turns further than needed, so these are the limits: 1 from near and 0.4 from far.
    EXPECT_FLOAT_EQ(Zoom(), 1);
    TurnWheel(-1);
    EXPECT_FLOAT_EQ(Zoom(), 0.4f);
    OpenWorldmap::DisplayWorldMap(false);
    Frame();
    // The map must open with the last zoom instead of going back to a default.
    OpenWorldmap::DisplayWorldMap(true);
    EXPECT_FLOAT_EQ(Zoom(), 0.4f);
}

// A wide phone, a screen of 16:9 and a tablet of 4:3. The room between markers and buttons differs
// with each shape.
constexpr glm::ivec2 kShapes[] = {{2340, 1080}, {1280, 720}, {2048, 1536}};

/// The names on the map that can be read now; with p_withHidden also the others.
std::vector<Text*> Names(const SceneObject& p_slots, bool p_withHidden = false)
{
    std::vector<Text*> names;
    const auto add = [&](const Ref<Text>& p_name)
    {
        // A name without text has no letters that could touch anything, so it is left out even
        // with p_withHidden.
        if (p_name && (p_withHidden || p_name->IsRunning()) && !p_name->m_text.empty())
            names.push_back(p_name.Get());
    };
    for (const auto& battle : p_slots.GetComponentsInChildren<BattleDisplay>())
        add(battle->m_name);
    for (const auto& outpost : p_slots.GetComponentsInChildren<OpenOutpost>())
        add(outpost->m_title);
    return names;
}

TEST_F(WorldMapTest, NamesNeitherTouchNorLieBelowCloudsOrButtons)
{
    for (const glm::ivec2& shape : kShapes)
    {
        Graphics::SetSize(shape.x, shape.y);
        for (int stage = 0; stage <= 20; ++stage)
        {
            ShowMap(stage);
            Live(3);
            // First as the map opens, then from far, then from near. The order matters because
            // each turn starts from the zoom before it.
            for (const int wheel : {0, -1, 1})
            {
                if (wheel != 0)
                    TurnWheel(wheel);
                const std::string where = fmt::format("{}x{}, stage {}, wheel {}", shape.x, shape.y, stage, wheel);
                // Asked again after each turn of the wheel, so that names are compared with the
                // covers that hold at this moment.
                const auto covers = Part("View/Map/Slots").GetComponent<MarkerNames>()->Covers();
                for (const Text* name : Names(Part("View/Map/Slots"), true))
                {
                    const Rect letters = MarkerNames::Letters(*name);
                    const bool isCovered = std::ranges::any_of(covers, [&](const Rect& p_cover) { return p_cover.Overlaps(letters); });
                    // A name that is shown must be clear of the covers. The reverse is demanded
                    // only from near: there a name may hide for no other reason than a cover,
                    // while from farther away it may also give way to another name.
                    EXPECT_FALSE(name->IsRunning() && isCovered) << where << ": " << name->m_text << " lies below a button";
                    EXPECT_TRUE(name->IsRunning() || isCovered || wheel != 1) << where << ": " << name->m_text << " is missing from near";
                }
                const auto names = Names(Part("View/Map/Slots"));
                for (std::size_t i = 0; i < names.size(); ++i)
                    for (std::size_t j = 0; j < i; ++j)
                    {
                        const Rect a = MarkerNames::Letters(*names[i]), b = MarkerNames::Letters(*names[j]);
                        // For each axis this is the distance of the centres less half of both
                        // sizes. Widths of 100 and 60 with centres 90 apart leave 10. The names
                        // are apart when one axis is not negative; the small tolerance is for
                        // rounding.
                        const glm::vec2 gap = glm::abs(a.Center() - b.Center()) - (a.m_size + b.m_size) * 0.5f;
                        EXPECT_GE(std::max(gap.x, gap.y), -0.01f) << where << ": " << names[i]->m_text << ", " << names[j]->m_text;
                    }
            }
        }
    }
    // Later siblings are drawn on top, so the clouds must come before the slots.
    EXPECT_LT(Part("View/Map/Clouds").SiblingIndex(), Part("View/Map/Slots").SiblingIndex());
}

TEST_F(WorldMapTest, ANameThatWouldTouchAButtonHides)
{
    ShowMap(0);
    Live(3);
    const Text* const name = Names(Part("View/Map/Slots")).at(0);
    auto& map = *Part("View/Map").GetComponent<RectTransform>();
    const Rect button = Part("Buttons/DefenseLog").GetComponent<RectTransform>()->ScreenRect();
    // Moves the map until the top of the name lies p_pixels below the button and centred on it,
    // then tells whether the name is still shown. The way is measured in pixels and the map is
    // placed in canvas units, hence the division.
    const auto isSeenBelow = [&](float p_pixels)
    {
        const Rect letters = MarkerNames::Letters(*name);
        const glm::vec2 way = glm::vec2(button.Center().x, button.m_min.y - p_pixels) - glm::vec2(letters.Center().x, letters.Max().y);
        map.SetAnchoredPosition(map.AnchoredPosition() + way / map.GetCanvas()->ScaleFactor());
        Frame(0.01);
        return name->IsRunning();
    };
    EXPECT_TRUE(isSeenBelow(80));
    // At 2 pixels the letters don't overlap the button yet. The name must hide before it touches.
    EXPECT_FALSE(isSeenBelow(2));
}

TEST_F(WorldMapTest, TheFirstLookShowsTheNextBattleAndThenTheMapStaysWhereTheFingerLeavesIt)
{
    int looks = 0, crowded = 0;
    for (const glm::ivec2& shape : kShapes)
    {
        Graphics::SetSize(shape.x, shape.y);
        // The middle of the screen, from 24 to 76 percent on both axes: on 1280 pixels from about
        // 307 to 973.
        const Rect inside{glm::vec2(shape) * 0.24f, glm::vec2(shape) * 0.52f};
        for (int stage = 0; stage <= 20; stage += 2)
        {
            SCOPED_TRACE(fmt::format("{}x{}, stage {}", shape.x, shape.y, stage));
            ShowNextBattle(stage);
            Rest();
            // There may be no current stage, or one without a slot; then there is no marker to
            // look for.
            if (const auto next = Session::CampaignCurrent(); next && next->m_locationIndex >= 0)
            {
                const SceneObject& marker = Slot(next->m_locationIndex).ChildAt(0);
                EXPECT_TRUE(inside.Contains(marker.GetComponent<RectTransform>()->ScreenRect().Center()));
                // A fault is reported with the path of its object, so one that begins with the
                // marker's path concerns the marker or a part of it.
                EXPECT_THAT(SignFaults::Now(), testing::Not(testing::Contains(testing::StartsWith(marker.Path()))));
            }
            ++looks;
            crowded += !SignFaults::Now().empty();
            // With steps of two this picks the stages 0, 6, 12 and 18, so the drags below are
            // tried from near and at the zoom of the opening.
            if (stage % 3 == 0)
            {
                TurnWheel(1);
                EXPECT_EQ(WayByItself(), 0);
            }
            for (const glm::vec2& way : {glm::vec2(0, 140), {-300, -200}})
            {
                Drag(way);
                // Exactly 0, not merely little: the map must not correct where the finger has left
                // it.
                EXPECT_EQ(WayByItself(), 0);
            }
        }
    }
    // Three shapes with eleven stages make 33 looks, so at most 7 of them may have a fault.
    EXPECT_LT(crowded, looks / 4) << "only a map that is too full keeps a marker below a button";
}

TEST_F(WorldMapTest, OnlyLessonsMoveAMarkerOutFromBelowAButton)
{
    for (const TutorialState state : {TutorialState::Done, TutorialState::Step10_CampaignTroop})
    {
        ShowNextBattle(0);
        Rest();
        // Set after the map was opened, because ShowMap sets the tutorial to Done.
        Session::UserCurrent()->SetTutoState(state);
        Drag(WayBelowAButton());
        Rest();
        // After the lessons the marker stays below the button, which counts as a fault. During a
        // lesson the map has to move it out, because the player is meant to tap it.
        EXPECT_EQ(SignFaults::Now().empty(), state != TutorialState::Done);
    }
}

TEST_F(WorldMapTest, TheMapStaysStillAfterAMarkerWasChosen)
{
    for (const int stage : {0, 10})
    {
        ShowNextBattle(stage);
        Rest();
        // Chooses one marker after the other without closing the popup in between, so that each
        // choice takes over from the last.
        for (const int slot : Battles())
            if (Button* const marker = Slot(slot).GetComponentInChildren<Button>(); marker && marker->Owner().IsActive())
                marker->m_onClick.Run();
        Rest();
        WorldMapPopup::ClosePoiPopup();
        // Closing the popup must not send the map back to where it was before.
        EXPECT_LT(WayByItself(), 1) << stage;
    }
}

TEST_F(WorldMapTest, TheMapGlidesToNewRaidsOnlyWithoutAnOpenPopup)
{
    StagesContainer::ClearAllStages(true);
    ShowMap(6);
    Rest();
    // Opens the question about the campaign's battle, the only marker after the clearing.
    Slot(Battles().front()).GetComponentInChildren<Button>()->m_onClick.Run();
    Rest();
    ASSERT_TRUE(WorldMapPopup::BattleToConfirm());
    AddRaid("raid.poachers");
    Refresh();
    // A raid that arrives now must not pull the map away from the open question. Less than 1
    // allows for the last bit of a movement.
    EXPECT_LT(WayByItself(), 1);
    WorldMapPopup::ClosePoiPopup();
    AddRaid("raid.smugglers");
    Refresh();
    // The same event without a popup does move the map, so the stillness above was due to the
    // popup.
    EXPECT_GT(WayByItself(), 1);
}

TEST_F(WorldMapTest, TheWheelEndsOnlyTheGlideThatMakesRoom)
{
    for (const bool isAskedFor : {false, true})
    {
        ShowNextBattle(0);
        Rest();
        auto& map = *Part("View/Map").GetComponent<RectTransform>();
        // Puts the marker below the button without a finger. Unlike after a drag, the map then
        // begins to glide by itself to free the marker.
        map.SetAnchoredPosition(map.AnchoredPosition() + WayBelowAButton() / map.GetCanvas()->ScaleFactor());
        Live(0.6);
        ASSERT_TRUE(WorldMapPopup::IsGliding());
        // AnimatePosition starts a glide that somebody has asked for, in place of the one that
        // makes room.
        if (isAskedFor)
            WorldMapPopup::AnimatePosition({300, 0});
        // A single notch is enough. The player's wheel ends the map's own correction, but the
        // glide that was asked for goes on.
        Input::Feed({Input::Event::Kind::Wheel, 0, glm::vec2(Graphics::Size()) * 0.5f, 1, {}});
        Frame();
        EXPECT_EQ(WorldMapPopup::IsGliding(), isAskedFor);
    }
}

TEST_F(WorldMapTest, AfterAPinchTheFingerThatStaysDragsTheMapOnWithoutALeap)
{
    ShowMap(0);
    Rest();
    const auto& map = *Part("View/Map").GetComponent<RectTransform>();
    const glm::vec2 middle = glm::vec2(Graphics::Size()) * 0.5f;
    // Moves both fingers as mirror images, so that their middle stays at the centre of the screen
    // during the pinch.
    const auto touch = [&](Input::Event::Kind p_kind, const glm::vec2& p_way)
    {
        for (const int finger : {1, 2})
            Input::Feed({p_kind, finger, middle + (finger == 1 ? p_way : -p_way), 0, {}});
        Frame(0.02);
    };
    touch(Input::Event::Kind::TouchDown, {-200, 0});
    // The fingers close in from 400 pixels apart to 180.
    for (float way = 200; way > 80; way -= 10)
        touch(Input::Event::Kind::TouchMove, {-way, 0});
    Live(1);
    Input::Feed({Input::Event::Kind::TouchUp, 2, middle, 0, {}});
    for (float way = 0; way < 50; way += 5)
    {
        const glm::vec2 from = map.AnchoredPosition();
        Input::Feed({Input::Event::Kind::TouchMove, 1, middle + glm::vec2(-80, way), 0, {}});
        Frame(0.02);
        // The finger moves up by 5 pixels a step. If the map still measured from the middle
        // between the two fingers, the first step would move it by about 80.
        EXPECT_LT(glm::distance(from, map.AnchoredPosition()), 6);
    }
    Touch(Input::Event::Kind::TouchUp, middle);
}

/// A press shrinks the marker. If that placed the names again, they could move below the finger.
TEST_F(WorldMapTest, NamesRestWhileAMarkerIsPressed)
{
    StagesContainer::ClearAllStages(true);
    ShowMap(6);
    // The names are placed while the map settles. The count is read after that, so that a later
    // change can only come from the press.
    Live(5);
    SceneObject& marker = Slot(13).ChildAt(0);
    const auto& names = *Part("View/Map/Slots").GetComponent<MarkerNames>();
    const int looks = names.Looks();
    Touch(Input::Event::Kind::TouchDown, marker.Find("Picture")->GetComponent<RectTransform>()->ScreenRect().Center());
    Live(0.3);
    // Makes sure that the press has really shrunk the marker; otherwise the equal count below
    // would prove nothing.
    EXPECT_LT(marker.LocalScale().x, 1);
    // Cancelling ends the press without a click, so no question opens and moves the map.
    Touch(Input::Event::Kind::TouchCancel, {});
    Live(0.3);
    EXPECT_EQ(names.Looks(), looks);
}

/// The map glides to the campaign's next battle. It stops under a finger, so that a tap hits the marker that the player has seen.
TEST_F(WorldMapTest, AGlidingMapStandsStillUnderAFinger)
{
    ShowMap(0);
    Live(1);
    const auto& map = *Part("View/Map").GetComponent<RectTransform>();
    const auto way = [&](double p_seconds)
    {
        const glm::vec2 from = map.AnchoredPosition();
        Live(p_seconds);
        return glm::distance(from, map.AnchoredPosition());
    };
    // Touch and mouse are different kinds of events and both have to hold the map.
    for (const auto& [down, up] : {std::pair(Input::Event::Kind::TouchDown, Input::Event::Kind::TouchUp),
                                   std::pair(Input::Event::Kind::MouseDown, Input::Event::Kind::MouseUp)})
    {
        // Aims at the other side of the middle, so that each round has a long way to glide
        // wherever the last one has ended.
        WorldMapPopup::AnimatePosition(map.AnchoredPosition().x > 0 ? glm::vec2(-300, 0) : glm::vec2(300, 0));
        EXPECT_GT(way(0.1), 10);
        Input::Feed({down, 0, glm::vec2(Graphics::Size()) * 0.5f, 0, {}});
        Frame();
        // Half a second under the finger, without the slightest movement.
        EXPECT_EQ(way(0.5), 0);
        Input::Feed({up, 0, glm::vec2(Graphics::Size()) * 0.5f, 0, {}});
        EXPECT_GT(way(0.5), 10) << "it glides on";
    }
}

TEST(OpenWorldmap, ARequestToShowTheMapWaitsForASceneWithOne)
{
    World world;
    // The request is static and may be left from an earlier test, so it is cleared first.
    OpenWorldmap::DisplayWorldMap(false);
    EXPECT_FALSE(OpenWorldmap::ShouldDisplayWorldMap());
    OpenWorldmap::DisplayWorldMap(true);
    EXPECT_TRUE(OpenWorldmap::ShouldDisplayWorldMap());
    // Left standing, the request would open the map in the scene of a later test.
    OpenWorldmap::SetShouldDisplayWorldMap(false);
}

TEST_F(WorldMapTest, FlagsOfRivalsLeadToTheLeagueAsFarAsTheCampaignHasCome)
{
    ShowMap(0);
    Live(1);
    const auto& homes = Part("View/Map/Rivals");
    const auto flag = [&](std::size_t p_home) { return homes.ChildAt(p_home).GetComponentInChildren<Button>(); };
    ASSERT_TRUE(flag(0) && flag(1));
    // The second home lies beyond what stage 0 has opened: its flag is there but can't be pressed.
    EXPECT_FALSE(flag(1)->m_interactable);
    Tap(flag(0)->Owner());
    Live(1);
    // The flag opens a card among the popups of the map. The league itself opens only from the
    // button on that card.
    const auto* const card = Part("View/Map/Popups").GetComponentInChildren<PlayerDetailsDisplay>();
    ASSERT_TRUE(card);
    Tap(*card->m_openRanking);
    Live(1);
    EXPECT_TRUE(PopupSystem::PopupDisplayed("league"));
}

TEST_F(WorldMapTest, ThePlayersLeagueCardOpensBesideTheCampButton)
{
    ShowMap(8);
    Live(1);
    Tap(Part("Buttons/Camp/Info"));
    Live(1);
    const auto* const card = Part("View/Map/Popups").GetComponentInChildren<PlayerDetailsDisplay>();
    ASSERT_TRUE(card);
    // The card's own way to the camp must close the map, like the camp button beside it.
    Tap(*card->m_openCamp);
    Live(1);
    EXPECT_FALSE(OpenWorldmap::WorldmapDisplayed());
}
} // namespace
