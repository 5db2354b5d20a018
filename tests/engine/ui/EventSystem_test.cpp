/*
 * Feeds touches and mouse events into the interface and checks which objects hear of them, and in
 * which order. Listener components write each event as a line such as "Panel down" into one shared
 * list, which a test takes and empties with Heard. Press, Move, Release and Tap come from the
 * fixture and have done their work when they return, so a check can follow at once. Later tests
 * cover buttons, the selected field and quick taps on something that has just opened.
 */
#include "engine/ui/EventSystem.h"

#include "engine/object/Describe.h"
#include "engine/platform/Log.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"

namespace
{
// Shared by the listeners of a test. The fixture's constructor empties it, so nothing is left over
// from the test before.
std::vector<std::string> theHeard;

/// Writes down each event that it gets.
class Listener : public Component,
                 public IPointerDown,
                 public IPointerUp,
                 public IPointerClick,
                 public IPointerEnter,
                 public IPointerExit
{
public:
    void OnPointerDown(const PointerEvent&) override { Hear("down"); }
    void OnPointerUp(const PointerEvent&) override { Hear("up"); }
    void OnPointerClick(const PointerEvent&) override { Hear("click"); }
    void OnPointerEnter(const PointerEvent&) override { Hear("enter"); }
    void OnPointerExit(const PointerEvent&) override { Hear("exit"); }

protected:
    void Hear(const char* p_what) { theHeard.push_back(Name() + " " + p_what); }

private:
    BOOST_DESCRIBE_CLASS(Listener, (Component), (), (), ())
};

// Hears drags as well as presses and clicks, which lets a test see how the two share one touch.
class DragListener : public Listener,
                     public IPointerDrag
{
public:
    void OnBeginDrag(const PointerEvent&) override { Hear("begin"); }
    void OnDrag(const PointerEvent&) override { Hear("drag"); }
    void OnEndDrag(const PointerEvent&) override { Hear("end"); }

private:
    BOOST_DESCRIBE_CLASS(DragListener, (Listener), (), (), ())
};

// Throws only on a click, so a press and a release still pass through it normally.
class Thrower : public Component,
                public IPointerClick
{
public:
    void OnPointerClick(const PointerEvent&) override { throw std::runtime_error("broken"); }

private:
    BOOST_DESCRIBE_CLASS(Thrower, (Component), (), (), ())
};

class EventSystemTest : public TouchFixture
{
protected:
    EventSystemTest()
    {
        // The constructor runs for each test, but the types are registered only the first time.
        static const bool registered = (RegisterType<Listener>(), RegisterType<DragListener>(), RegisterType<Thrower>(), true);
        (void)registered;
        theHeard.clear();
    }
    // Takes the lines and leaves an empty list, so each check sees only what came since the last
    // call. A call whose result is dropped just skips events.
    static std::vector<std::string> Heard() { return std::exchange(theHeard, {}); }
    using Lines = std::vector<std::string>;
};

TEST_F(EventSystemTest, TapReachesTheNearestHandler)
{
    SceneObject& panel = MakeBox("Panel", *m_canvas, {{0, 0}, {400, 400}});
    panel.AddComponent<Listener>();
    // The icon lies under the finger but has no handler, so the events go up to its parent, the
    // panel.
    MakeBox("Icon", panel, {{100, 100}, {50, 50}});

    Press({120, 120});
    EXPECT_EQ(Heard(), (Lines{"Panel enter", "Panel down"}));
    EXPECT_TRUE(EventSystem::IsPointerOverInterface(1));
    Release({120, 120});
    EXPECT_EQ(Heard(), (Lines{"Panel up", "Panel click", "Panel exit"}));
    EXPECT_TRUE(EventSystem::IsPointerOverInterface(1)) << "a release on the interface is still its own";
    // The finger still counts as over the interface in the frame of its release, and no longer in
    // the next.
    Frames();
    EXPECT_FALSE(EventSystem::IsPointerOverInterface(1));
}

TEST_F(EventSystemTest, ReleaseElsewhereIsNoClick)
{
    MakeBox("Panel", *m_canvas, {{0, 0}, {100, 100}}).AddComponent<Listener>();
    Press({50, 50});
    Move({300, 50});
    EXPECT_FALSE(EventSystem::IsPointerOverInterface(1));
    Release({300, 50});
    // The exit comes with the move. The pressed object still gets its "up" although the finger is
    // elsewhere, but no "click".
    EXPECT_EQ(Heard(), (Lines{"Panel enter", "Panel down", "Panel exit", "Panel up"}));
}

TEST_F(EventSystemTest, AThumbThatRollsOverTheEdgeStillPresses)
{
    MakeBox("Row", *m_canvas, {{0, 0}, {400, 100}}).AddComponent<Listener>();
    MakeBox("Next", *m_canvas, {{0, 100}, {400, 100}}).AddComponent<Listener>();
    Press({50, 98});
    // The edge between the boxes is at 100. While a finger has moved less than the drag threshold,
    // it stays with the box that it pressed, even past that edge.
    Move({50, 98 + EventSystem::DragThreshold() * 0.9f});
    Release({50, 98 + EventSystem::DragThreshold() * 0.9f});
    EXPECT_EQ(Heard(), (Lines{"Row enter", "Row down", "Row up", "Row click", "Row exit"}));

    Input::Feed({Kind::MouseDown, 0, {50, 98}, 0, {}});
    // For the mouse there is no such slack: these 4 units across the edge leave the row at once,
    // with the button still held.
    Input::Feed({Kind::MouseMove, 0, {50, 102}, 0, {}});
    Frames(2);
    EXPECT_EQ(Heard(), (Lines{"Row enter", "Row down", "Row exit", "Next enter"})) << "the mouse is exact";
}

TEST_F(EventSystemTest, DragTakesThePressFromWhatIsInside)
{
    SceneObject& list = MakeBox("List", *m_canvas, {{0, 0}, {400, 400}});
    list.AddComponent<DragListener>();
    // Lies within the list. It takes clicks but no drags, while the list takes both.
    SceneObject& cell = MakeBox("Cell", list, {{0, 0}, {400, 100}});
    cell.AddComponent<Listener>();

    Press({50, 50});
    Heard();
    Move({50, 50 + EventSystem::DragThreshold() * 0.9f});
    EXPECT_TRUE(Heard().empty()) << "a trembling finger presses";
    Move({50, 80});
    // Past the threshold the drag goes to the nearest object that takes drags. The cell loses its
    // press, so it gets an "up" now and no "click" at the release.
    EXPECT_EQ(Heard(), (Lines{"List begin", "Cell up", "List drag"}));
    Release({50, 80});
    EXPECT_EQ(Heard(), (Lines{"List end", "Cell exit", "List exit"}));

    // An object that takes both drags and clicks gets both.
    Press({50, 200});
    Move({50, 250});
    Heard();
    Release({50, 250});
    // The press is at y = 200, below the cell's 100, so the list itself is pressed. It keeps its
    // press while it is dragged, and the click comes before the end of the drag.
    EXPECT_EQ(Heard(), (Lines{"List up", "List click", "List end", "List exit"}));
}

TEST_F(EventSystemTest, FingersAreIndependent)
{
    for (const auto& [name, x] : {std::pair{"A", 0.0f}, {"B", 200.0f}})
        MakeBox(name, *m_canvas, {{x, 0}, {100, 100}}).AddComponent<Listener>();
    Press({50, 50}, 1);
    Press({250, 50}, 2);
    Heard();
    // Each finger has its own press, so lifting the first must not end or click what the second
    // holds.
    Release({50, 50}, 1);
    Release({250, 50}, 2);
    EXPECT_EQ(Heard(), (Lines{"A up", "A click", "A exit", "B up", "B click", "B exit"}));
}

TEST_F(EventSystemTest, PopupCoversWhatIsBelow)
{
    MakeBox("Below", *m_canvas, {{0, 0}, {1000, 500}}).AddComponent<Listener>();
    SceneObject& popups = MakeCanvas("Popups", 10);
    SceneObject& popup = MakeBox("Popup", popups, {{200, 100}, {400, 300}});
    // Its place is relative to the popup: it covers 300 to 400 by 150 to 200 on the screen, where
    // the first tap lands.
    MakeBox("Ok", popup, {{100, 50}, {100, 50}}).AddComponent<Listener>();

    Tap({350, 170});
    EXPECT_EQ(Heard(), (Lines{"Ok enter", "Ok down", "Ok up", "Ok click", "Ok exit"}));
    // Inside the popup but beside its button. The popup has no listener, and still nothing below
    // it may hear the tap.
    Tap({550, 350});
    EXPECT_TRUE(Heard().empty()) << "the popup's empty area catches the touch";
    const auto hits = EventSystem::Raycast({350, 170});
    // From the top down: the button, the popup and the box below, each one under the point.
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_EQ(hits[0]->Name(), "Ok");
    EXPECT_EQ(hits[2]->Name(), "Below");

    // Now the same tap falls through to the box below, which hears its five events from enter to
    // exit.
    popup.AddComponent<CanvasGroup>().m_blocksTouches = false;
    Tap({550, 350});
    EXPECT_EQ(Heard().size(), 5u);
}

TEST_F(EventSystemTest, ButtonOfALockedGroupDoesNothing)
{
    SceneObject& panel = MakeBox("Panel", *m_canvas, {{0, 0}, {400, 400}});
    auto& group = panel.AddComponent<CanvasGroup>();
    auto& button = MakeBox("Button", panel, {{0, 0}, {100, 100}}).AddComponent<Button>();
    int clicks = 0;
    button.m_onClick.Add([&] { ++clicks; });

    group.m_interactable = false;
    Tap({50, 50});
    EXPECT_EQ(clicks, 0);
    Frames(10);
    // The tint is looked at ten frames after the tap, not at once.
    EXPECT_EQ(button.TargetGraphic()->m_tint, button.m_disabledColor);
    group.m_interactable = true;
    Tap({50, 50});
    EXPECT_EQ(clicks, 1);
    // Either switch is enough to lock the button: the group's, tested above, or its own.
    button.m_interactable = false;
    Tap({50, 50});
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventSystemTest, ButtonThatDestroysItselfEndsTheTouch)
{
    SceneObject& box = MakeBox("Close", *m_canvas, {{0, 0}, {100, 100}});
    box.AddComponent<Button>().m_onClick.Add([&] { Destroy(&box); });
    Press({50, 50});
    Release({50, 50});
    // The touch still counts as the interface's although its button is gone. Otherwise whoever
    // asks would take this release for one on the map.
    EXPECT_TRUE(EventSystem::IsPointerOverInterface(1)) << "the map below must not take the release";
    EXPECT_EQ(m_canvas->ChildCount(), 0u);
}

TEST_F(EventSystemTest, ErrorOfOneListenerDoesNotStopTheOthers)
{
    SceneObject& box = MakeBox("Box", *m_canvas, {{0, 0}, {100, 100}});
    // Added before the listener, so the exception comes first and the listener's click must
    // survive it.
    box.AddComponent<Thrower>();
    box.AddComponent<Listener>();
    LogCapture log;
    Tap({50, 50});
    // The log names the object by its path.
    EXPECT_EQ(log.Count("Canvas/Box"), 1);
    EXPECT_EQ(Heard(), (Lines{"Box enter", "Box down", "Box up", "Box click", "Box exit"}));
}

TEST_F(EventSystemTest, PressSelectsAFieldAndAPressElsewhereClearsIt)
{
    /// The selection changes in the frame of the press.
    SceneObject& field = MakeBox("Field", *m_canvas, {{0, 0}, {100, 100}});
    field.AddComponent<InputField>();
    MakeBox("Button", *m_canvas, {{200, 0}, {100, 100}}).AddComponent<Button>();

    Press({50, 50});
    EXPECT_EQ(EventSystem::Selected(), &field);
    Release({50, 50});
    Tap({50, 50});
    EXPECT_EQ(EventSystem::Selected(), &field);
    Press({700, 300});
    // Nothing lies there, and the press alone clears the selection, before any release.
    EXPECT_EQ(EventSystem::Selected(), nullptr) << "the map";
    Release({700, 300});

    Tap({50, 50});
    Tap({250, 50});
    // A button takes the selection away from the field but doesn't become selected itself.
    EXPECT_EQ(EventSystem::Selected(), nullptr) << "a button";

    Tap({50, 50});
    field.SetActive(false);
    // Holds at once, with no frame in between.
    EXPECT_EQ(EventSystem::Selected(), nullptr) << "hidden";
}

/// A tap on the offer shows a larger button with a price, which covers the offer.
class QuickTapsTest : public EventSystemTest
{
protected:
    QuickTapsTest()
    {
        SceneObject& offer = MakeBox("Offer", *m_canvas, {{0, 0}, {100, 100}});
        // Created after the offer, so it lies on top when shown. It covers the offer's 100 units
        // and 300 more to the right, where a tap can only mean the price.
        SceneObject& price = MakeBox("Price", *m_canvas, {{0, 0}, {400, 100}});
        price.SetActive(false);
        // The capture refers to the object itself, not to the local name, and so still works after
        // the constructor has ended.
        offer.AddComponent<Button>().m_onClick.Add([&price] { price.SetActive(true); });
        price.AddComponent<Button>().m_onClick.Add([this] { ++m_bought; });
    }

    int m_bought = 0;
};

TEST_F(QuickTapsTest, DoNotPressWhatTheFirstHasOpened)
{
    Tap({50, 50});
    for (const float x : {55.0f, 20.0f, 80.0f, 50.0f}) // quick taps near the first one
    {
        // Each tap that is held back starts the wait anew: the four pauses add up to 60 frames,
        // yet none of the taps counts, while a single pause of 30 frames is enough further down.
        Frames(15);
        Tap({x, 50});
    }
    EXPECT_EQ(m_bought, 0);
    // Far from the offer, so this tap counts without a wait.
    Tap({300, 50});
    EXPECT_EQ(m_bought, 1) << "elsewhere he aims";
    // Quick taps are only held back on a button other than the one pressed before. This one has
    // just been pressed, so 1 + 3 = 4.
    for (int taps = 0; taps < 3; ++taps)
        Tap({300, 50});
    EXPECT_EQ(m_bought, 4) << "the same button counts each tap";

    // A quick tap where the player has just clicked the map presses no button either.
    EventSystem::TellOfClick({50, 50});
    Tap({50, 50});
    EXPECT_EQ(m_bought, 4);
    // After this pause the tap at the same place is taken as meant.
    Frames(30);
    Tap({50, 50});
    EXPECT_EQ(m_bought, 5);
}

TEST_F(QuickTapsTest, PressNothingElseJustBesideTheFirstButton)
{
    const float slack = EventSystem::DragThreshold();
    Tap({100 - 2 * slack, 50});
    // Half a threshold beyond the offer's edge at 100, but 2.5 thresholds from the first tap. It
    // is held back all the same, so the distance to the button counts, not the one to the finger's
    // last place.
    Tap({100 + 0.5f * slack, 50});
    EXPECT_EQ(m_bought, 0);
    Tap({100 + 1.5f * slack, 50});
    EXPECT_EQ(m_bought, 1) << "too far for a thumb that aims at the offer";
}
} // namespace
