/*
 * Checks small interface components by driving them with frames of chosen length and with taps.
 * Each test adds its component to a box on the fixture's canvas, starts it, lets time pass and
 * reads back texts, colours, positions or counters. Frame lengths such as 0.25 and 0.1875 are
 * exact in binary, so the expected intermediate values don't suffer from rounding of the time.
 */
#include "core/widget/AutoIncrementText.h"
#include "core/widget/CustomInputField.h"
#include "core/widget/EventThreshold.h"
#include "core/widget/MoveToTarget.h"
#include "core/widget/NumberAnimation.h"
#include "core/widget/TextLifeTime.h"
#include "core/widget/WidgetSetup.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/text/Text.h"

#include <gmock/gmock.h>

namespace
{
class WidgetsTest : public TouchFixture
{
protected:
    WidgetsTest()
    {
        // The fixture is built anew for each test, but the types are registered only once per
        // process.
        static const bool registered = (RegisterWidgetTypes(), true);
        static_cast<void>(registered);
        InstallAnimation(m_world);
    }
    template <class T>
    T& Add()
    {
        // Taps at (150, 120) and (160, 120) hit this box, and one at (900, 400) misses it.
        SceneObject& object = MakeBox("Widget", *m_canvas, {{100, 100}, {200, 50}});
        return object.AddComponent<T>();
    }
    /// What the label shows after each of p_times frames of p_seconds.
    std::vector<std::string> Shown(const Text& p_label, int p_times, double p_seconds)
    {
        std::vector<std::string> shown;
        for (; p_times > 0; --p_times)
        {
            m_world.Frame(p_seconds);
            shown.push_back(p_label.m_text);
        }
        return shown;
    }
};

TEST_F(WidgetsTest, AmountsCountToExactlyTheirValue)
{
    auto& label = Add<Text>();
    auto& number = label.Owner().AddComponent<AutoIncrementText>();
    // Counts from 10 down to 0 in one second. After 0.1875 s the exact value is 8.125 and 9 is
    // shown; the sixth frame passes the end, at 1.125 s, and shows 0.
    number.Animate("+", " gold", 10, 0, 1);
    EXPECT_EQ(label.m_text, "+10 gold");
    EXPECT_THAT(Shown(label, 6, 0.1875), testing::ElementsAre("+9 gold", "+7 gold", "+5 gold", "+3 gold", "+1 gold", "+0 gold"));
    // As a float, 999 999 999 would turn into 1 000 000 000, so the last text must come from the
    // integer.
    number.Animate("", "", 0, 999'999'999, 0.1f); // more digits than a float can count
    m_world.Frame(0.2);
    EXPECT_EQ(label.m_text, "999 999 999");
    // With no duration the final value appears at once, without a frame.
    number.Animate("", "", 1, 2, 0);
    EXPECT_EQ(label.m_text, "2");
}

TEST_F(WidgetsTest, PointsArriveAfterASecondAndTheEndIsToldLater)
{
    auto& label = Add<Text>();
    auto& points = label.Owner().AddComponent<NumberAnimation>();
    points.m_text = label;
    // The 200 points are counted within one second, 50 per quarter, although the third argument is
    // 1.5. That leaves the text at its end while the callback is still waiting.
    points.Init(1000, 1200, 1.5f, 0);
    EXPECT_EQ(label.m_text, "1 000");
    int ends = 0;
    points.TriggerAnimation([&] { ++ends; });
    EXPECT_THAT(Shown(label, 5, 0.25), testing::ElementsAre("1 050", "1 100", "1 150", "1 200", "1 200"));
    EXPECT_EQ(ends, 0);
    Frames(60);
    EXPECT_EQ(ends, 1);

    // The last argument delays the start, so 0.2 s still shows 5. The third one stops the count
    // after 0.5 s, half way from 5 to 7. The callback given earlier isn't run again.
    points.Init(5, 7, 0.5f, 0.25f);
    EXPECT_EQ(Shown(label, 1, 0.2).back(), "5");
    Frames(90);
    EXPECT_EQ(label.m_text, "6") << "after half a second it is half way, and stays";
    EXPECT_EQ(ends, 1);
}

TEST_F(WidgetsTest, FloatingNumbersRunEachTimeTheyAreEnabled)
{
    SceneObject& root = SceneObject::Create("Damage", m_canvas.Get());
    // Switched off before the component is added, so that each run starts with the SetActive(true)
    // in the loop.
    root.SetActive(false);
    auto& life = root.AddComponent<TextLifeTime>();
    auto& text = SceneObject::Create("Text", &root).AddComponent<Text>();
    life.m_transform = text.Owner();
    life.m_yPos = Ease::Linear;
    life.m_textColor = Gradient({{0, Color()}, {1, Color{1, 1, 1, 0}}});
    life.lifeEnd = LifeEnd::disable;
    const float start = text.Owner().Position().y;
    for (int run = 0; run < 2; ++run)
    {
        root.SetActive(true);
        // Enabling must restore the full alpha before the first frame, since the previous run had
        // faded the text.
        EXPECT_EQ(text.m_color.a, 1);
        m_world.Frame(0.25);
        m_world.Frame(0.25);
        EXPECT_FLOAT_EQ(text.Owner().Position().y, start + 0.5f);
        EXPECT_FLOAT_EQ(text.m_color.a, 0.5f);
        Frames(60);
        EXPECT_FALSE(root.IsActive());
        // The position returns to its start; without that the second run would begin higher than
        // the first.
        EXPECT_EQ(text.Owner().Position().y, start);
    }
}

TEST_F(WidgetsTest, CoinsFlyToTheirTargetAndAreGone)
{
    // The reference turns empty once the object is destroyed, which is how the end of the flight
    // is noticed.
    const Ref<SceneObject> coin = Add<MoveToTarget>().Owner();
    coin->GetComponent<MoveToTarget>()->MoveToPosition({800, 400, 0}, 1, Ease::Linear);
    Frames(60);
    ASSERT_TRUE(coin);
    EXPECT_NEAR(coin->Position().x, 800, 40);
    EXPECT_NEAR(coin->Position().y, 400, 40);
    Frames(5);
    EXPECT_FALSE(coin);
}

TEST_F(WidgetsTest, OnlyATapOrItsOwnerOpensTheField)
{
    auto& field = Add<CustomInputField>();
    int selected = 0;
    field.onSelect.Add([&] { ++selected; });
    Frames();
    // Without permission this doesn't open the field, and it leaves the wish to deselect noted.
    field.Activate();
    EXPECT_FALSE(field.IsEdited());
    EXPECT_TRUE(field.m_needsToDeselect);
    Tap({150, 120});
    // Both taps together report one selection only.
    Tap({160, 120});
    EXPECT_TRUE(field.IsEdited());
    EXPECT_EQ(selected, 1);
    Tap({900, 400});
    EXPECT_FALSE(field.IsEdited());
    Tap({150, 120});
    EXPECT_FALSE(field.IsEdited()) << "its owner has to allow it again";

    field.Owner().SetActive(false);
    field.Owner().SetActive(true);
    // Being switched on again isn't enough: the test allows the interaction and asks for the
    // selection before activating.
    field.m_interactable = field.m_needsToSelect = true;
    field.Activate();
    EXPECT_TRUE(field.IsEdited());
    EXPECT_EQ(selected, 1) << "the first time after it was switched off is not told";
}

TEST_F(WidgetsTest, ThresholdRunsFromTheThirdTimeOn)
{
    // With a threshold of 3 the first two calls run nothing; the third and fourth each run the
    // event once.
    auto& counter = Add<EventThreshold>();
    counter.m_threshold = 3;
    std::vector<int> runs;
    int run = 0;
    counter.m_event.Add([&] { ++run; });
    for (int i = 0; i < 4; ++i)
    {
        counter.Increment();
        runs.push_back(run);
    }
    EXPECT_THAT(runs, testing::ElementsAre(0, 0, 1, 2));
}
} // namespace
