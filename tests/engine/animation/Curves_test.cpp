/*
 * Checks the shapes from which movements are made: easing functions, curves with keys, colour
 * gradients and smooth paths through points. Curves and gradients are read from short JSON texts
 * through FieldCodec, the way fields of assets are, and are then evaluated at chosen times.
 * Reading gives an error text, which is empty on success, so the tests compare it with "".
 */
#include "engine/animation/AnimationCurve.h"
#include "engine/animation/SmoothPath.h"
#include "engine/object/FieldCodec.h"
#include "engine/object/Json.h"

#include <gtest/gtest.h>

namespace
{
template <class T>
std::string Read(T& p_field, std::string_view p_json)
{
    return FieldCodec<T>::Set(p_field, ReadJson(p_json).m_value, nullptr);
}
} // namespace

TEST(Ease, EveryShapeBeginsAtZeroEndsAtOneAndHasNoJump)
{
    // Counts through the numeric values, so it covers every shape only while InOutBounce is the
    // last enumerator and the values have no gaps.
    for (int i = 0; i <= static_cast<int>(Ease::InOutBounce); ++i)
    {
        const auto ease = static_cast<Ease>(i);
        SCOPED_TRACE(EnumText(ease));
        EXPECT_EQ(Apply(ease, 0), 0);
        EXPECT_EQ(Apply(ease, 1), 1);
        // Step jumps by its nature and would fail the comparison of neighbours below.
        if (ease == Ease::Step)
            continue;
        for (float u = 0; u < 1; u += 0.001f)
            ASSERT_NEAR(Apply(ease, u), Apply(ease, u + 0.001f), 0.03f) << u;
    }
    // The formulas give 2 * 0.25² = 0.125 and 1 - 0.5³ = 0.875.
    EXPECT_FLOAT_EQ(Apply(Ease::InOutQuad, 0.25f), 0.125f);
    EXPECT_FLOAT_EQ(Apply(Ease::OutCubic, 0.5f), 0.875f);
    // The Back shapes leave the range from 0 to 1 on purpose, so callers can't take it for
    // granted.
    EXPECT_GT(Apply(Ease::OutBack, 0.7f), 1);
    EXPECT_LT(Apply(Ease::InBack, 0.3f), 0);
}

TEST(AnimationCurve, ValuesOfEveryKindOfKey)
{
    // Keys are time and value, then a shape or the slopes in and out. They may stand in any order,
    // and without a wrap the end values hold outside. Loop turns 2.25 into 0.25 and -0.25 into
    // 0.75; PingPong runs back, so 1.25 also becomes 0.75.
    struct
    {
        const char* m_keys;
        float m_time, m_value;
    } const cases[] = {
        {"[]", 1, 0},
        {"[[3, 7]]", 1, 7},
        {"[[0, 0], [2, 10]]", 0.5f, 2.5f},
        {"[[2, 10], [0, 0]]", 0.5f, 2.5f},
        {"[[0, 0], [2, 10]]", -1, 0},
        {"[[0, 0], [2, 10]]", 5, 10},
        {"[[0, 0, \"Step\"], [1, 5], [2, 6]]", 0.99f, 0},
        {"[[0, 0, \"InQuad\"], [1, 4]]", 0.5f, 1},
        {"\"InQuad\"", 0.5f, 0.25f},
        {"[[0, 0, null, 0], [2, 1, 0, null]]", 0.5f, 0.15625f}, // flat at both ends: 3u² − 2u³
        {"[[0, 0, null, 2], [1, 0, -2, null]]", 0.5f, 0.5f},
        {"{\"keys\": [[0, 0], [1, 10]], \"wrap\": \"Loop\"}", 2.25f, 2.5f},
        {"{\"keys\": [[0, 0], [1, 10]], \"wrap\": \"Loop\"}", -0.25f, 7.5f},
        {"{\"keys\": [[0, 0], [1, 10]], \"wrap\": \"PingPong\"}", 1.25f, 7.5f},
    };
    for (const auto& each : cases)
    {
        AnimationCurve curve;
        ASSERT_EQ(Read(curve, each.m_keys), "");
        EXPECT_FLOAT_EQ(curve.Evaluate(each.m_time), each.m_value) << each.m_keys << " at " << each.m_time;
        // Writing a curve and reading it again must give an equal one, whichever form its text
        // had.
        AnimationCurve again;
        ASSERT_EQ(FieldCodec<AnimationCurve>::Set(again, FieldCodec<AnimationCurve>::Get(curve), nullptr), "");
        EXPECT_EQ(again, curve) << each.m_keys;
    }
}

TEST(AnimationCurve, BadTextChangesNothing)
{
    // Starts from a curve that isn't empty, so a partly applied bad text would show in the final
    // comparison.
    AnimationCurve curve(Ease::Linear);
    for (const char* bad :
         {"3", "\"Fast\"", "[[0]]", "[[0, 1, \"Fast\"]]", "[[0, \"1\"]]", "[[0, 1, 2, 3, 4]]", "{\"keys\": [], \"wrap\": \"Never\"}"})
        EXPECT_NE(Read(curve, bad), "") << bad;
    EXPECT_EQ(curve, AnimationCurve(Ease::Linear));
}

TEST(Gradient, MixesItsColours)
{
    Gradient gradient;
    // Without keys the default colour is returned.
    EXPECT_EQ(gradient.Evaluate(0.5f), Color());
    // The second colour has alpha 00, so the middle is half transparent as well as grey.
    ASSERT_EQ(Read(gradient, R"([[0, "#000000"], [1, "#FFFFFF00"]])"), "");
    EXPECT_EQ(gradient.Evaluate(0.5f), (Color{0.5f, 0.5f, 0.5f, 0.5f}));
    EXPECT_EQ(gradient.Evaluate(9).a, 0);
    // A single colour in place of a list holds at all times.
    ASSERT_EQ(Read(gradient, "\"#FF0000\""), "");
    EXPECT_EQ(gradient.Evaluate(0.3f), (Color{1, 0, 0, 1}));
    EXPECT_NE(Read(gradient, R"([[0, "reddish"]])"), "");
}

TEST(SmoothPath, PassesItsPointsAtEvenShares)
{
    // The stretches differ in length, about 2.2 and 4.1, yet the middle point is reached at 0.5:
    // shares go by the number of points and not by distance.
    const std::vector<glm::vec3> points = {{0, 0, 0}, {1, 2, 0}, {5, 2, 1}};
    const SmoothPath path(points);
    EXPECT_EQ(path.At(-1), points[0]);
    EXPECT_EQ(path.At(0.5f), points[1]);
    EXPECT_EQ(path.At(1), points[2]);
    // Two points give a straight line, and a single one is returned wherever the path is asked.
    EXPECT_EQ(SmoothPath({{0, 0, 0}, {10, 0, 0}}).At(0.25f), glm::vec3(2.5f, 0, 0));
    EXPECT_EQ(SmoothPath({{3, 0, 0}}).At(0.5f), glm::vec3(3, 0, 0));
}
