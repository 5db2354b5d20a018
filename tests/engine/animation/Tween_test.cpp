/*
 * Runs tweens in a world with fixed frame lengths and checks the exact values they leave on
 * objects, materials and component fields. The first frame after a tween is made does not advance
 * it, so three frames of 0.25 s bring it to 0.5 s, and the expected numbers rest on that.
 */
#include "AnimationWorld.h"

#include "engine/animation/Tween.h"
#include "engine/render/Light.h"
#include "engine/render/renderer/MeshRenderer.h"

#include <glm/gtx/io.hpp>

namespace
{
class TweenTest : public AnimationTest
{
protected:
    SceneObject& _object = SceneObject::Create("Bird");
};
} // namespace

TEST_F(TweenTest, MovesFromWhereTheObjectStandsWhenTheDelayIsOver)
{
    int done = 0;
    Tween tween = Tween::Move(_object, {10, 0, 0}, 1).SetDelay(0.25f).SetEase(Ease::InQuad).OnComplete([&] { ++done; });
    _world.Frame(0.25);
    _object.SetPosition({2, 0, 0});
    _world.Frame(0.25);
    // The delay ends in this frame, so the start is read now, at 2 and not at 0. Two frames later
    // half the duration is over: 2 + 8 * 0.5 * 0.5 = 4.
    EXPECT_EQ(_object.Position().x, 2);
    Frames(2, 0.25);
    EXPECT_EQ(_object.Position().x, 4);
    EXPECT_EQ(done, 0);
    Frames(4, 0.25);
    EXPECT_EQ(_object.Position().x, 10);
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(tween.IsRunning());
}

TEST_F(TweenTest, RunsToAndFroAndStopsWhereItIs)
{
    Tween::MoveLocal(_object, {1, 0, 0}, 1).SetLoops(2, true);
    // Five counted steps make 1.25 s, which is 0.25 s into the way back: 1 - 0.25 = 0.75.
    Frames(6, 0.25);
    EXPECT_EQ(_object.Position().x, 0.75f);
    Frames(6, 0.25);
    EXPECT_EQ(_object.Position().x, 0);

    Tween endless = Tween::Scale(_object, {2, 2, 2}, 1).SetLoops(-1);
    // Ten counted steps make 2.5 s, so the third round is half done between 1 and 2.
    Frames(11, 0.25);
    EXPECT_EQ(_object.LocalScale().x, 1.5f);
    endless.Stop();
    _world.Frame(0.25);
    EXPECT_EQ(_object.LocalScale().x, 1.5f);
}

TEST_F(TweenTest, FollowsAPathThroughItsPoints)
{
    Tween::MoveAlong(_object, {{0, 0, 0}, {4, 4, 0}, {8, 0, 0}}, 1).SetEase(AnimationCurve(Ease::Linear));
    Frames(3, 0.25);
    EXPECT_EQ(_object.Position(), glm::vec3(4, 4, 0));
}

TEST_F(TweenTest, EndsSilentlyWithItsObjectAndStopsWithAllOthersOfIt)
{
    int done = 0;
    SceneObject& other = SceneObject::Create("Other");
    Tween::Scale(_object, {2, 2, 2}, 0.1f).OnComplete([&] { ++done; });
    Tween::Value(other.AddComponent<MeshRenderer>(), 0, 1, 0.1f, [&](float) { ++done; });
    Tween::Move(other, {1, 0, 0}, 0.1f);
    Destroy(&_object);
    Tween::StopAll(other);
    Frames(3, 0.1);
    // The setter of Value counts too, so 0 also means that the stopped tween did not even write
    // its start value.
    EXPECT_EQ(done, 0);
    EXPECT_EQ(other.Position().x, 0);
}

TEST_F(TweenTest, ACompletedTweenMayStartTheNextOrEndTheObject)
{
    Tween::Move(_object, {1, 0, 0}, 0).OnComplete([&] { Tween::Move(_object, {2, 0, 0}, 0).OnComplete([&] { DestroyNow(&_object); }); });
    // Keeps the object's memory beyond DestroyNow, so that it can still be asked below.
    const auto kept = Share(_object);
    _world.Frame(0.1);
    // The tween started in the callback must wait for the next frame, or the object would already
    // be gone here.
    EXPECT_EQ(kept->Position().x, 1);
    _world.Frame(0.1);
    EXPECT_TRUE(kept->IsDestroyed());
}

TEST_F(TweenTest, EffectsSwingAndEndAsTheyBegan)
{
    _object.SetLocalEuler({0, 30, 0});
    const glm::quat before = _object.LocalRotation();
    Tween::ShakeRotation(_object, {0, 0, 1}, 10, 0.5f);
    Tween::PunchScale(_object, 0.5f, 0.5f);
    float angle = 0, scale = 1;
    for (int i = 0; i < 60; ++i)
    {
        _world.Frame(0.01);
        angle = std::max(angle, glm::degrees(glm::angle(glm::inverse(before) * _object.LocalRotation())));
        scale = std::max(scale, _object.LocalScale().x);
    }
    EXPECT_NEAR(angle, 9, 1);
    EXPECT_NEAR(scale, 1.45f, 0.05f);
    // The comparison is exact: the effect has to put back the rotation it began with, since
    // undoing the last swing would leave rounding errors.
    EXPECT_EQ(_object.LocalRotation(), before);
    EXPECT_EQ(_object.LocalScale(), glm::vec3(1));
}

TEST_F(TweenTest, ColoursARenderersOwnMaterialInRealTime)
{
    auto& renderer = _object.AddComponent<MeshRenderer>();
    const auto shared = renderer.SharedMaterial();
    _world.GetClock().SetTimeScale(0);
    Tween::Color(renderer, {0, 0, 0, 1}, 1).SetUnscaled();
    Tween::Alpha(renderer, 0, 1); // stands still with the game's time
    Frames(3, 0.25);
    EXPECT_FLOAT_EQ(renderer.OwnMaterial().GetColor("_Color").r, 0.5f);
    EXPECT_EQ(renderer.OwnMaterial().GetColor("_Color").a, 1);
    EXPECT_EQ(shared->GetColor("_Color"), Color());
}

TEST_F(TweenTest, ColoursTheFieldOfAnyOtherComponent)
{
    auto& light = _object.AddComponent<Light>();
    light.m_color = {1, 1, 1, 1};
    Tween::Color(light, {0, 1, 1, 1}, 1);
    Tween::Alpha(light, 0, 1);
    Frames(3, 0.25);
    EXPECT_FLOAT_EQ(light.m_color.r, 0.5f);
    // Both tweens work on one colour, so the alpha of 1 in the colour tween's target must not win
    // over the fading alpha.
    EXPECT_FLOAT_EQ(light.m_color.a, 0.5f);
}
