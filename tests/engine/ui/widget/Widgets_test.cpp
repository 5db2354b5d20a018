/*
 * Tries toggles, sliders, round sliders and buttons as a finger meets them, on boxes whose places
 * are known in screen pixels. Most tests build the widget by hand and wire its handle, mark or
 * group, then press, move and release and compare value, events and look. One loads the templates
 * instead and checks that their parts are already connected. Widgets that change their look over
 * time get some frames before they are read.
 */
#include "engine/content/Assets.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"
#include "engine/ui/widget/ScrollView.h"
#include "engine/ui/widget/Slider.h"
#include "engine/ui/widget/Toggle.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

namespace
{
class WidgetsTest : public TouchFixture
{
};

TEST_F(WidgetsTest, ToggleGroupKeepsOneOn)
{
    SceneObject& panel = MakeBox("Panel", *m_canvas, {{0, 0}, {400, 100}});
    auto& group = panel.AddComponent<ToggleGroup>();
    std::vector<Toggle*> toggles;
    std::string changes;
    for (int i = 0; i < 3; ++i)
    {
        SceneObject& box = MakeBox("Toggle", panel, {{100.0f * static_cast<float>(i), 0}, {90, 90}});
        // The reference leads to the component, not to the slot in the vector, so the callback
        // that captures it stays valid while the vector grows.
        Toggle& toggle = *toggles.emplace_back(&box.AddComponent<Toggle>());
        toggle.m_group = group;
        toggle.m_mark = MakeBox("Mark", box, {{0, 0}, {20, 20}});
        toggle.m_onValueChanged.Add([&changes, &toggle, i] { changes += (toggle.IsOn() ? "+" : "-") + std::to_string(i); });
    }
    Tap({50, 50});
    Tap({250, 50});
    // The toggle that loses its place reports before the one that takes it.
    EXPECT_EQ(changes, "+0-0+2");
    EXPECT_TRUE(toggles[2]->m_mark->IsActive());
    EXPECT_FALSE(toggles[0]->m_mark->IsActive());
    Tap({250, 50});
    EXPECT_TRUE(toggles[2]->IsOn()) << "one stays on";
    group.m_allowAllOff = true;
    Tap({250, 50});
    EXPECT_FALSE(toggles[2]->IsOn());
}

TEST_F(WidgetsTest, SliderFollowsTheFingerInSteps)
{
    SceneObject& box = MakeBox("Slider", *m_canvas, {{100, 0}, {200, 50}});
    auto& slider = box.AddComponent<Slider>();
    slider.m_handle = MakeBox("Handle", box, {{-10, 0}, {20, 50}}).GetComponent<RectTransform>();
    slider.m_minValue = 2;
    slider.m_maxValue = 12;
    slider.m_value = 2;
    slider.m_wholeNumbers = true;
    int changes = 0;
    slider.m_onValueChanged.Add([&] { ++changes; });

    // The slider covers x from 100 to 300 with ten steps of 20 pixels. 201 is 101 pixels in: 2 +
    // 10 * 101 / 200 = 7.05, which rounds to 7. At 203 it is 7.15 and still 7.
    Press({201, 25});
    EXPECT_EQ(slider.Value(), 7);
    Move({203, 25});
    EXPECT_EQ(changes, 1) << "no new step";
    Move({900, 400});
    EXPECT_EQ(slider.Value(), 12);
    Release({900, 400});
    // At the end the handle's middle is at 300 and it is 20 wide, so its left side is at 290.
    EXPECT_FLOAT_EQ(slider.m_handle->GetRect().WorldCorners()[0].x, 290);

    // Taking the handle at its rim doesn't move it.
    Press({292, 25});
    EXPECT_EQ(slider.Value(), 12);
    Move({272, 25});
    EXPECT_EQ(slider.Value(), 11);
}

TEST_F(WidgetsTest, AWheelTurnsWithTheFingerAndNotBeyondItsEnds)
{
    SceneObject& box = MakeBox("Wheel", *m_canvas, {{100, 100}, {200, 200}});
    auto& wheel = box.AddComponent<Slider>();
    wheel.m_handle = MakeBox("Handle", box, {{-10, -10}, {20, 20}}).GetComponent<RectTransform>();
    // m_turn is the value of one full turn, so with 12 the wheel reads like a clock and its range
    // ends after one round.
    wheel.m_maxValue = wheel.m_turn = 12;
    wheel.m_wholeNumbers = true;

    Press({290, 200});
    EXPECT_EQ(wheel.Value(), 3) << "a quarter";
    // The finger goes round by way of 6 and 9, about a quarter at a time, since the wheel follows
    // the turning and not just the last angle. The last point is some 3 degrees before the top,
    // about 11.9, which rounds to 12.
    for (const glm::vec2& point : {glm::vec2(200, 110), glm::vec2(110, 200), glm::vec2(195, 290)})
        Move(point);
    EXPECT_EQ(wheel.Value(), 12);
    // By its angle alone this point would read 1. Coming from 12 it is a turn beyond the end, so
    // the value stays.
    Move({260, 290});
    EXPECT_EQ(wheel.Value(), 12) << "it is over the top";
    Move({110, 200});
    EXPECT_EQ(wheel.Value(), 9);
    Release({110, 200});
    EXPECT_FLOAT_EQ(wheel.m_handle->GetRect().WorldCorners()[0].x, 90);
}

TEST_F(WidgetsTest, AWheelIsReadInTheMiddleTurnedAtItsRimAndLeftAtItsCorners)
{
    SceneObject& behind = MakeBox("Behind", *m_canvas, {{0, 0}, {400, 400}});
    auto& around = behind.AddComponent<Button>();
    int closed = 0;
    around.m_onClick.Add([&] { ++closed; });
    // The box reaches 130 from the middle at (200, 200), while the orbit that carries the handle
    // has a radius of 100. That leaves a margin of 30 around the rim.
    SceneObject& box = MakeBox("Wheel", *m_canvas, {{70, 70}, {260, 260}});
    SceneObject& orbit = MakeBox("Orbit", box, {{30, 30}, {200, 200}});
    auto& wheel = box.AddComponent<Slider>();
    wheel.m_handle = MakeBox("Handle", orbit, {{-10, -10}, {20, 20}}).GetComponent<RectTransform>();
    wheel.m_maxValue = wheel.m_turn = 12;
    wheel.m_wholeNumbers = true;

    Press({250, 200});
    Move({300, 200});
    Release({300, 200});
    EXPECT_EQ(wheel.Value(), 0) << "half way to the rim";
    // This is 120 from the middle and still turns the wheel. The corner at (300, 300) is 141 away:
    // inside the square box, yet the tap goes through to the button behind.
    Tap({320, 200});
    EXPECT_EQ(wheel.Value(), 3) << "beyond the rim, as thumbs are";
    EXPECT_EQ(closed, 0);
    Tap({300, 300});
    EXPECT_EQ(wheel.Value(), 3);
    EXPECT_EQ(closed, 1) << "a corner is no part of it";

    // Turns an hour into a point on the rim, 30 degrees for each, clockwise from the top: 3 gives
    // (300, 200).
    const auto at = [](float p_hour)
    { return glm::vec2(200) + 100.0f * glm::vec2(std::sin(p_hour * glm::pi<float>() / 6), std::cos(p_hour * glm::pi<float>() / 6)); };
    Press(at(4.4f));
    EXPECT_EQ(wheel.Value(), 4);
    // The press at 4.4 chose 4, and further turning counts from that 4. At 4.6 it is still 4 and
    // at 4.7 it becomes 5; on the way back 4.4 keeps the 5 and 4.3 gives 4 again. Changing thus
    // takes more than half a step, and a finger trembling around 4.5 doesn't make the value
    // flicker.
    for (const auto& [way, value] : {std::pair(0.6f, 4.0f), {0.7f, 5.0f}, {0.4f, 5.0f}, {0.3f, 4.0f}})
    {
        Move(at(4.4f + way));
        EXPECT_EQ(wheel.Value(), value) << way;
    }
    Press({200, 200}, 2);
    Move(at(6.5f));
    EXPECT_EQ(wheel.Value(), 6) << "a palm on its face stops nobody";
}

TEST_F(WidgetsTest, TemplatesAreReadyToUse)
{
    const auto add = [&](const char* p_template, glm::vec2 p_place) -> SceneObject&
    {
        SceneObject& object = Instantiate(*Assets::LoadTemplate(p_template), m_canvas.Get());
        object.GetComponent<RectTransform>()->SetAnchoredPosition(p_place);
        return object;
    };
    const auto middle = [](const SceneObject& p_object) { return p_object.GetComponent<RectTransform>()->ScreenRect().Center(); };
    SceneObject& list = add("ui/ScrollList", {-250, 0});
    std::vector<Ref<SceneObject>> cells;
    for (int i = 0; i < 10; ++i)
        cells.emplace_back(Instantiate(*Assets::LoadTemplate("ui/Button"), list.Find("Viewport/Content")));
    SceneObject& field = add("ui/InputField", {250, 100});
    SceneObject& toggle = add("ui/Toggle", {250, 0});
    SceneObject& slider = add("ui/Slider", {250, -100});
    // The cells need their places in the list before middle() is asked for them.
    Frames(2);

    int clicks = 0;
    cells[2]->GetComponent<Button>()->m_onClick.Add([&] { ++clicks; });
    Tap(middle(*cells[2]));
    // The press starts on a button, but the way of 150 pixels makes it a drag, which the list
    // takes over from the button.
    const glm::vec2 start = middle(*cells[2]);
    Press(start);
    for (int step = 1; step <= 10; ++step)
        Move(start + glm::vec2(0, 15 * step));
    Release(start + glm::vec2(0, 150));
    EXPECT_LT(list.GetComponent<ScrollView>()->NormalizedPosition().y, 0.9f);
    EXPECT_EQ(clicks, 1) << "dragging the list by it is no click";
    Tap(middle(field));
    Type("hello");
    EXPECT_EQ(field.Find("Room/Label")->GetComponent<Text>()->m_text, "hello");
    Tap(middle(toggle));
    EXPECT_TRUE(toggle.Find("Box/Check")->IsActive());
    Tap(middle(slider));
    EXPECT_NEAR(slider.GetComponent<Slider>()->Value(), 0.5f, 0.01f);
}

TEST_F(WidgetsTest, ButtonShowsItsPressAndRecovers)
{
    SceneObject& box = MakeBox("Button", *m_canvas, {{0, 0}, {100, 100}});
    auto& button = box.AddComponent<Button>();
    button.m_pressedScale = 0.9f;
    Press({50, 50});
    Frames(10);
    EXPECT_FLOAT_EQ(box.LocalScale().x, 0.9f);
    EXPECT_EQ(button.TargetGraphic()->m_tint, button.m_pressedColor);
    Move({500, 50});
    Frames(10);
    EXPECT_FLOAT_EQ(box.LocalScale().x, 1);
    EXPECT_EQ(button.TargetGraphic()->m_tint, Color());

    Move({50, 50});
    Frames(10);
    // The object gets no more frames to grow back in, so the scale has to be restored at once.
    // Otherwise the button would come back small.
    box.SetActive(false);
    EXPECT_FLOAT_EQ(box.LocalScale().x, 1) << "hidden while it is pressed";
}

/// A pressed button shrinks. If it shrank away from the finger, some of these taps would do nothing.
TEST_F(WidgetsTest, AButtonPressedAtItsEdgeStaysBelowTheFinger)
{
    SceneObject& box = MakeBox("Button", *m_canvas, {{0, 0}, {100, 100}});
    auto& button = box.AddComponent<Button>();
    button.m_pressedScale = 0.9f;
    int clicks = 0;
    button.m_onClick.Add([&] { ++clicks; });
    // Shrunk to 0.9 around its middle the button would end at 95, and the finger is at 98. The
    // releases come at different moments of the shrinking, so one that slipped out from under the
    // finger would lose a click.
    for (const int frames : {1, 4, 7, 10})
    {
        Press({98, 50});
        Frames(frames);
        Release({98, 50});
        Frames(10);
    }
    EXPECT_EQ(clicks, 4);
}

TEST_F(WidgetsTest, SpriteSwapKeepsASpriteThatOthersSet)
{
    const auto normal = std::make_shared<Sprite>(), disabled = std::make_shared<Sprite>(), other = std::make_shared<Sprite>();
    SceneObject& box = MakeBox("Button", *m_canvas, {{0, 0}, {100, 100}});
    auto& image = *box.GetComponent<Image>();
    auto& button = box.AddComponent<Button>();
    image.m_sprite = normal;
    button.m_transition = Transition::SpriteSwap;
    button.m_disabledSprite = disabled;
    button.m_interactable = false;
    Frames();
    EXPECT_EQ(image.m_sprite, disabled);
    button.m_interactable = true;
    Frames();
    EXPECT_EQ(image.m_sprite, normal);
    // Set while the button is in its normal state. The button must not put back the sprite it had
    // remembered for the swap.
    image.m_sprite = other;
    Frames();
    EXPECT_EQ(image.m_sprite, other);
}
} // namespace
