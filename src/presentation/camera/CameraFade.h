#pragma once
// The canvas that covers the screen during scene changes, battle starts and other transitions. It stands in the first
// scene, on the object "FadeEffect", and is kept across scenes; a later one takes the place of an older one.
//
// A new fade drops the completion action of the one before. One of time 0 covers the screen at once and never completes.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"
#include "presentation/camera/FadeMode.h"

#include <functional>

class Canvas;
class CanvasGroup;
class Image;

class CameraFade : public Component
{
public:
    AnimationCurve m_animationCurve; ///< how covered the screen is, over the progress from 0 to 1
    Ref<Image> m_image;              ///< covers the screen; only its alpha changes
    Ref<CanvasGroup> m_info;         ///< the information panel of a loading
    Ref<SceneObject> m_infoObject;   ///< its object
    Ref<SceneObject> m_loading;      ///< shown in its place when nothing is loading
    Ref<Canvas> m_canvas;

    void Awake() override;
    void Update() override;

    static void StartFade(FadeMode p_fade, bool p_loading, float p_time, std::function<void()> p_onFadeFinish = {}, float p_delay = 0);
    /// Covers the screen, runs the transition, clears the screen after the delay. Over a covered screen, and where there
    /// is no fade canvas, the transition runs at once.
    static void StartFadeInOut(std::function<void()> p_onTransition, bool p_loading, float p_time, float p_delay = 0);
    /// Drops the completion action of the fade under way: what it would do belongs to a session that is over.
    static void DropTransition();
    /// From the start of any fade until the screen is clear again.
    static bool Loading();

private:
    void Begin(FadeMode p_fade, bool p_loading, float p_time, std::function<void()> p_onFadeFinish, float p_delay);
    void Show(float p_progress);
    void Complete();
    static void Run(const std::function<void()>& p_transition);

    static inline Ref<CameraFade> _instance;
    float _delay = 0;
    float _currentDelay = 0;
    float _totalTime = 0;
    float _currentTime = 0; ///< left; not above 0 while no fade runs
    FadeMode _fade = FadeMode::In;
    std::function<void()> _onFadeFinish;
    bool _isLoading = false;

    BOOST_DESCRIBE_CLASS(CameraFade, (Component), (m_animationCurve, m_image, m_info, m_infoObject, m_loading, m_canvas), (), ())
};
