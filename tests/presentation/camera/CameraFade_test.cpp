/*
 * Covers the screen with a fade, runs a transition behind it and clears it again, in steps of 0.05
 * seconds. MakeFade builds the one fade that the static calls of CameraFade work on, and without
 * it they act at once. Times are chosen so that a number of frames gives a known opacity. A
 * listener counts how often loading is announced.
 */
#include "app/AllTypes.h"
#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/language/LocalizedText.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/canvas/Canvas.h"
#include "events/LoadingStartEvent.h"
#include "presentation/camera/CameraFade.h"

#include <gtest/gtest.h>

namespace
{
struct LoadingCounter : Object,
                        Hears<LoadingCounter, LoadingStartEvent>
{
    void HandleEvent(const LoadingStartEvent&) { ++m_count; }
    int m_count = 0;
};

class CameraFadeTest : public testing::Test
{
protected:
    CameraFadeTest()
    {
        RegisterType<SceneObject>();
        RegisterType<Component>();
        RegisterAllTypes();
        // The subscription gets a plain pointer, and the fixture's shared pointer keeps the
        // listener alive for the whole test.
        NotificationSystem::Subscribe(m_loadings.get());
    }
    CameraFade& MakeFade()
    {
        SceneObject& object = SceneObject::Create("FadeEffect");
        auto& fade = object.AddComponent<CameraFade>();
        // A linear curve makes opacity proportional to time, so tests can name exact values in the
        // middle of a fade.
        fade.m_animationCurve = Ease::Linear;
        fade.m_canvas = object.AddComponent<Canvas>();
        // The fade starts out clear: canvas off and cover transparent. A covered screen would take
        // another path and run transitions at once.
        fade.m_canvas->SetEnabled(false);
        fade.m_image = SceneObject::Create("Cover", &object).AddComponent<Image>();
        fade.m_image->m_color.a = 0;
        return fade;
    }
    void Frames(int p_count)
    {
        while (p_count-- > 0)
            m_world.Frame(0.05);
    }

    World m_world;
    std::shared_ptr<LoadingCounter> m_loadings = std::make_shared<LoadingCounter>();
};

TEST_F(CameraFadeTest, CoversTheScreenRunsTheTransitionAndClearsItAgain)
{
    CameraFade& fade = MakeFade();
    int transitions = 0;
    // Covering takes 0.2 s, which is four frames, so two frames give an opacity of 0.5 and no
    // transition yet. After five it has run. The delay of 0.1 s holds the cover for two more, and
    // six frames are enough to clear it.
    CameraFade::StartFadeInOut([&] { ++transitions; }, true, 0.2f, 0.1f);
    EXPECT_TRUE(CameraFade::Loading());
    Frames(2);
    EXPECT_NEAR(fade.m_image->m_color.a, 0.5f, 1e-3f);
    EXPECT_EQ(transitions, 0);
    Frames(3);
    EXPECT_EQ(transitions, 1);
    Frames(2); // the delay before the screen clears
    EXPECT_NEAR(fade.m_image->m_color.a, 1, 1e-3f);
    Frames(6);
    EXPECT_NEAR(fade.m_image->m_color.a, 0, 1e-3f);
    EXPECT_FALSE(CameraFade::Loading());
    EXPECT_EQ(m_loadings->m_count, 1);
}

TEST_F(CameraFadeTest, TheTransitionRunsAtOnceOverACoveredScreenAndWithoutACanvas)
{
    int transitions = 0;
    // There is no canvas yet, so there is nothing to wait for and the transition runs inside the
    // call.
    CameraFade::StartFadeInOut([&] { ++transitions; }, true, 0.2f);
    EXPECT_EQ(transitions, 1);
    MakeFade();
    CameraFade::StartFade(FadeMode::Out, true, 0);
    // The screen is covered already. All four calls ask for loading, yet it is announced only
    // once.
    CameraFade::StartFade(FadeMode::Out, true, 0);
    CameraFade::StartFadeInOut([&] { ++transitions; }, true, 0.2f);
    EXPECT_EQ(transitions, 2);
    EXPECT_EQ(m_loadings->m_count, 1);
}

TEST_F(CameraFadeTest, TheScreenClearsAfterAFailedTransition)
{
    MakeFade();
    LogCapture log;
    // Here the exception comes up during a frame, and in the second case inside the call itself,
    // because the screen is covered. Both times it is logged, goes no further and the screen still
    // clears.
    CameraFade::StartFadeInOut([] { throw std::runtime_error("no such scene"); }, true, 0.1f);
    Frames(8);
    EXPECT_FALSE(CameraFade::Loading());
    CameraFade::StartFade(FadeMode::Out, true, 0);
    CameraFade::StartFadeInOut([] { throw std::runtime_error("no such scene"); }, true, 0.1f);
    Frames(4);
    EXPECT_FALSE(CameraFade::Loading());
    EXPECT_EQ(log.Count("no such scene"), 2);
}

TEST_F(CameraFadeTest, ANewFadeDropsTheActionOfTheOldOneAndANewCanvasTheOldCanvas)
{
    const Ref<CameraFade> old(MakeFade());
    int first = 0, second = 0;
    CameraFade::StartFade(FadeMode::Out, false, 0.1f, [&] { ++first; });
    // Replaces the fade that is under way together with its action, so only the second action may
    // run.
    CameraFade::StartFade(FadeMode::Out, false, 0.1f, [&] { ++second; });
    Frames(4);
    EXPECT_EQ(first, 0);
    EXPECT_EQ(second, 1);
    // A new fade takes the place of the old one at once: the old component is gone and its
    // unfinished loading no longer counts.
    MakeFade();
    EXPECT_FALSE(old);
    EXPECT_FALSE(CameraFade::Loading());
}

TEST_F(CameraFadeTest, SpeaksTheLanguageOfTheMoment)
{
    using Quorvel::LanguageManager;
    auto& label = SceneObject::Create("Label", &MakeFade().Owner()).AddComponent<Quorvel::LocalizedText>();
    label.m_key = "common.loading";
    label.Localize();
    const std::string before = label.m_text;
    LanguageManager::SetCustomLanguage("Brazilian", false);
    // The label's text was set in the earlier language. When the fade starts, it must show the
    // text of the language that is set now.
    CameraFade::StartFade(FadeMode::Out, true, 0);
    EXPECT_EQ(label.m_text, LanguageManager::GetStringForKey("common.loading"));
    EXPECT_NE(label.m_text, before);
    // The language is shared by the whole program and would otherwise stay changed for other
    // tests.
    LanguageManager::Reset();
}
} // namespace
