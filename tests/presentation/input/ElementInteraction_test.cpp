/*
 * Plays finger movements against a real map and checks which of its touchable elements are
 * pressed, clicked, released or dragged, and when the camera moves instead. Down, Slide and Up
 * plan touches, and Play then lets the time pass in which they happen, so planned times count from
 * the start of the next Play. The listeners of all elements write into one string, which shows
 * their order as well as their number. Drags are just counted, because their number depends on the
 * frames.
 */
#include "presentation/input/ElementInteraction.h"

#include "engine/physics/SphereCollider.h"
#include "presentation/MapFixture.h"
#include "presentation/input/HeroObjectSelection.h"

#include <glm/geometric.hpp>

namespace
{
class ElementInteractionTest : public MapFixture
{
protected:
    ElementInteractionTest() { OpenMap({2340, 1080}); }

    /// A ball that writes down what happens to it.
    ElementInteraction& MakeElement(const std::string& p_name, const glm::vec3& p_place)
    {
        SceneObject& object = SceneObject::Create(p_name);
        object.m_layer = 3;
        object.SetPosition(p_place);
        object.AddComponent<SphereCollider>().m_radius = 1;
        auto& element = object.AddComponent<ElementInteraction>();
        // The name is captured by value, since p_name is a reference that is gone by the time the
        // listener is called.
        element.m_onPointerDown.Add([=, this] { m_heard += p_name + " down, "; });
        element.m_onClick.Add([=, this] { m_heard += p_name + " click, "; });
        element.m_onPointerUp.Add([=, this] { m_heard += p_name + " up, "; });
        element.m_onDrag.Add([this] { ++m_drags; });
        Frames(1);
        return element;
    }
    /// Taps with a finger that moves a little. Returns what was heard.
    std::string Tap(double p_seconds = 0.15, const glm::vec2& p_point = {0.5f, 0.5f})
    {
        // The finger ends 0.002 and 0.003 of the screen away from its start, about 5 by 3 pixels
        // at 2340 by 1080. Such a tremble still has to count as a tap.
        const glm::vec2 end = p_point + glm::vec2(0.002f, 0.003f);
        Down(0, 1, p_point);
        Slide(0.02, 0.1, 1, p_point, end);
        Up(p_seconds, 1, end);
        Play(p_seconds + 0.1);
        // Taking the text also empties it, so the next Tap or Drag in a test reports its own
        // events alone.
        return std::exchange(m_heard, {});
    }
    std::string Drag()
    {
        Down(0, 1, {0.5f, 0.5f});
        Slide(0.05, 0.2, 1, {0.5f, 0.5f}, {0.7f, 0.6f});
        Up(0.3, 1, {0.7f, 0.6f});
        Play(0.4);
        return std::exchange(m_heard, {});
    }

    std::string m_heard;
    int m_drags = 0;
};

TEST_F(ElementInteractionTest, ATapReachesTheNearestThatCanBeTouched)
{
    MakeElement("house", {0, 0, 0});
    // The tree and the house both lie under the middle of the screen, and the tree is nearer. Once
    // it is disabled, the same tap has to go through it to the house.
    ElementInteraction& tree = MakeElement("tree", {0, 1, -1});
    EXPECT_EQ(Tap(), "tree down, tree click, tree up, ");
    tree.Enable(false);
    EXPECT_EQ(Tap(), "house down, house click, house up, ");
    EXPECT_EQ(Tap(0.6), "house down, house up, ") << "held too long";
}

/// The first tap opens a building's window, and a second click would close it again.
TEST_F(ElementInteractionTest, QuickTapsAtOnePlaceAreOneClick)
{
    MakeElement("house", {0, 0, 0});
    EXPECT_EQ(Tap(), "house down, house click, house up, ");
    // Each tap takes 0.25 seconds, so the last of these goes down about 0.6 seconds after the only
    // click. It is still refused, although the shorter pause below is enough for a new click: the
    // waiting time starts again with every tap.
    for (int taps = 0; taps < 3; ++taps)
        EXPECT_EQ(Tap(), "house down, house up, ");
    EXPECT_EQ(Tap(0.15, {0.5f, 0.55f}), "house down, house click, house up, ") << "another place of the same house";
    // With the 0.1 seconds that Tap plays after lifting the finger, this makes a pause of half a
    // second.
    Play(0.4);
    EXPECT_EQ(Tap(0.15, {0.5f, 0.55f}), "house down, house click, house up, ") << "after a pause";
}

TEST_F(ElementInteractionTest, AnIncomingCallDuringATapClicksNothing)
{
    MakeElement("house", {0, 0, 0});
    Down(0, 1, {0.5f, 0.5f});
    // A touch of 0.1 seconds is short enough for a click, so only the cancelling can be the reason
    // that none comes. The element still hears the release and does not stay pressed.
    Play(0.1);
    Input::Feed({Input::Event::Kind::TouchCancel, 1, {}, 0, {}});
    Frames(2);
    EXPECT_EQ(m_heard, "house down, house up, ");
}

TEST_F(ElementInteractionTest, AFingerThatMovesOnPansTheMapInsteadOfTapping)
{
    MakeElement("house", {0, 0, 0});
    const glm::vec3 before = m_pan->Owner().Position();
    EXPECT_EQ(Drag(), "house down, house up, ");
    // The element is not draggable, so it hears the press and the release while the movement goes
    // to the camera.
    EXPECT_EQ(m_drags, 0);
    EXPECT_GT(glm::distance(before, m_pan->Owner().Position()), 5);
}

TEST_F(ElementInteractionTest, ASwipeThatASlowDeviceSeesInOneStepPansTheMap)
{
    MakeElement("house", {0, 0, 0});
    const glm::vec3 before = m_pan->Owner().Position();
    // One frame now lasts longer than the whole swipe of 0.09 seconds, so press, movement and
    // release arrive together. The distance has to be taken from the last position, as there is no
    // frame in between that shows the finger moving.
    m_frame = 0.1;
    Down(0, 1, {0.5f, 0.5f});
    Slide(0, 0.09, 1, {0.5f, 0.5f}, {0.7f, 0.5f});
    Up(0.09, 1, {0.7f, 0.5f});
    Play(0.5);
    EXPECT_EQ(m_heard, "house down, house up, ");
    EXPECT_GT(glm::distance(before, m_pan->Owner().Position()), 5);
}

TEST_F(ElementInteractionTest, DraggableElementsFollowTheFingerOverTheGround)
{
    ElementInteraction& banner = MakeElement("banner", {0.5f, 0, 0});
    banner.m_draggable = true;
    const glm::vec3 camera = m_pan->Owner().Position();
    EXPECT_EQ(Drag(), "banner down, banner up, ");
    EXPECT_GT(m_drags, 5);
    // The banner stood 0.5 beside the point that was touched and has to keep that offset. Were it
    // to jump to the finger, it would end 0.5 away from the expected place.
    EXPECT_LT(glm::distance(banner.Owner().Position(), Ground({0.7f, 0.6f}) + glm::vec3(0.5f, 0, 0)), 0.01f);
    // An element that is dragged keeps the movement for itself, so the camera must not move at
    // all.
    EXPECT_EQ(m_pan->Owner().Position(), camera);
}

TEST_F(ElementInteractionTest, ADraggedElementStaysUnderItsFinger)
{
    ElementInteraction& banner = MakeElement("banner", {0, 0, 0});
    banner.m_draggable = true;
    // Ground is asked again at each check, after the second finger has had its effect on the view,
    // and not once at the start.
    const auto isUnder = [&](const glm::vec2& p_point) { return glm::distance(banner.Owner().Position(), Ground(p_point)) < 0.1f; };
    Down(0, 1, {0.5f, 0.5f});
    Slide(0.05, 0.2, 1, {0.5f, 0.5f}, {0.6f, 0.5f});
    // A second finger starts a zoom while the first still holds the banner. The banner has to stay
    // with the first finger all the same.
    Down(0.3, 2, {0.2f, 0.2f});
    Play(0.4);
    EXPECT_TRUE(isUnder({0.6f, 0.5f}));
    Slide(0, 0.2, 1, {0.6f, 0.5f}, {0.7f, 0.5f});
    Play(1.5); // until the zoom that two fingers start is over
    EXPECT_TRUE(isUnder({0.7f, 0.5f}));
    const glm::vec3 place = banner.Owner().Position();
    // Lifting the first finger puts the banner down for good. The second finger moves on, but it
    // must neither take the banner over nor cause another press or release.
    Up(0, 1, {0.7f, 0.5f});
    Slide(0.1, 0.3, 2, {0.2f, 0.2f}, {0.3f, 0.6f});
    Play(0.4);
    EXPECT_EQ(banner.Owner().Position(), place) << "it was put down";
    EXPECT_EQ(m_heard, "banner down, banner up, ");
}

TEST_F(ElementInteractionTest, AnElementDroppedBelowABarIsPutDown)
{
    MakeElement("banner", {0, 0, 0}).m_draggable = true;
    ShowBar();
    Down(0, 1, {0.5f, 0.5f});
    // The finger is lifted over the interface, where presses do not reach the map. The release has
    // to get through nevertheless, or the banner would remain held.
    Slide(0, 0.2, 1, {0.5f, 0.5f}, {0.5f, 0.9f});
    Up(0.3, 1, {0.5f, 0.9f});
    Play(0.4);
    EXPECT_EQ(m_heard, "banner down, banner up, ");
}

/// The bar is a part of a window that opens just now. A click on the house would close it unread.
TEST_F(ElementInteractionTest, ABarThatComesUnderTheFingerTakesTheClick)
{
    const glm::vec2 place{0.5f, 0.9f};
    MakeElement("house", Ground(place));
    EXPECT_EQ(Tap(0.15, place), "house down, house click, house up, ");
    // Without this pause the next tap would be refused as a quick second one, and the test would
    // pass whatever the bar does.
    Play(0.5);
    Down(0, 1, place);
    Play(0.1);
    // The bar appears between press and release. The house still hears the release, because it has
    // heard the press, but gets no click.
    ShowBar();
    Up(0, 1, place);
    Play(0.1);
    EXPECT_EQ(m_heard, "house down, house up, ");
}

TEST_F(ElementInteractionTest, OneHeroObjectIsSelectedAtATime)
{
    const auto make = []
    {
        SceneObject& object = SceneObject::Create("Token");
        auto& selection = object.AddComponent<HeroObjectSelection>();
        selection.m_selection = SceneObject::Create("Ring", &object);
        selection.m_selection->SetActive(false);
        return Ref<HeroObjectSelection>(selection);
    };
    const auto first = make(), second = make();
    Frames(1);
    first->Select();
    second->Select();
    // Nothing has unselected the first object. Selecting the second one has switched its ring off.
    EXPECT_FALSE(first->m_selection->IsActive());
    // KeepSelected uses up a single Unselect: the first call after it leaves the ring on, the
    // second switches it off.
    second->KeepSelected();
    second->Unselect();
    EXPECT_TRUE(second->m_selection->IsActive());
    second->Unselect();
    EXPECT_FALSE(second->m_selection->IsActive());
}
} // namespace
