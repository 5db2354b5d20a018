#pragma once
// The canvas that covers the screen during scene changes, battle starts and other transitions. It stands in the first scene, on the object
// "FadeEffect", and is kept across scenes; a later one replaces an older one.
//
// A new fade drops the completion action of the one before. A fade of time 0 shows the canvas, but never changes how covered the screen is,
// and never completes.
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
    AnimationCurve m_animationCurve; ///< progress of a fade over its time, both from 0 to 1
    Ref<Image> m_image;              ///< covers the screen; only its alpha changes
    Ref<CanvasGroup> m_info;         ///< information panel, shown while loading
    Ref<SceneObject> m_infoObject;
    Ref<SceneObject> m_loading; ///< shown instead of m_info when nothing is loading
    Ref<Canvas> m_canvas;

    void Awake() override;
    void Update() override;

    static void StartFade(FadeMode p_fade, bool p_loading, float p_time, std::function<void()> p_onFadeFinish = {}, float p_delay = 0);
    /// Covers the screen, runs the transition, clears the screen after the delay. While the screen is covered or being covered,
    /// and where there is no fade canvas, the transition runs at once.
    static void StartFadeInOut(std::function<void()> p_onTransition, bool p_loading, float p_time, float p_delay = 0);
    /// Drops the running fade's completion action, because its session is over.
    static void DropTransition();
    /// Whether a fade runs or the screen is covered.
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
    float _currentTime = 0; ///< seconds left; 0 or less while no fade runs
    FadeMode _fade = FadeMode::In;
    std::function<void()> _onFadeFinish;
    bool _isLoading = false;

    BOOST_DESCRIBE_CLASS(CameraFade, (Component), (m_animationCurve, m_image, m_info, m_infoObject, m_loading, m_canvas), (), ())
};
