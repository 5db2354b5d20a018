/*
 * Runs one fade at a time as a countdown. Begin stores the mode, the times and the completion
 * action, Update lowers the remaining time, Show turns the progress into alpha and sound level,
 * and Complete runs the action. The static functions reach the component through _instance, and
 * StartFadeInOut chains two fades by making the second one part of the first one's action.
 */
#include "presentation/camera/CameraFade.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "core/language/LocalizedText.h"
#include "engine/object/Life.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "events/LoadingStartEvent.h"

#include <algorithm>

void CameraFade::Awake()
{
    // Each load of the first scene brings a new canvas: an older one that stayed covered would hide the game for ever.
    if (_instance)
        Destroy(&_instance->Owner());
    _instance = this;
}

void CameraFade::StartFade(FadeMode p_fade, bool p_loading, float p_time, std::function<void()> p_onFadeFinish, float p_delay)
{
    if (_instance)
        _instance->Begin(p_fade, p_loading, p_time, std::move(p_onFadeFinish), p_delay);
}

void CameraFade::StartFadeInOut(std::function<void()> p_onTransition, bool p_loading, float p_time, float p_delay)
{
    if (!_instance || _instance->_fade == FadeMode::Out)
    {
        Run(p_onTransition);
        // Keeps the loading state of the fade that covered the screen instead of p_loading, so the
        // panel doesn't change halfway.
        StartFade(FadeMode::In, _instance && _instance->_isLoading, p_time, {}, p_delay);
        return;
    }
    StartFade(FadeMode::Out, p_loading, p_time,
              [=]
              {
                  Run(p_onTransition);
                  StartFade(FadeMode::In, p_loading, p_time, {}, p_delay);
              });
}

/// Runs the transition. Its failure must not keep the screen covered.
void CameraFade::Run(const std::function<void()>& p_transition)
{
    // The shared pointer keeps the fade alive during the transition, which may bring a new canvas
    // whose Awake destroys this one.
    if (const std::shared_ptr<CameraFade> fade = _instance.Lock())
        Life::Guard(*fade, "a transition", p_transition);
    else
        p_transition();
}

void CameraFade::DropTransition()
{
    // The fade itself runs on. After a dropped StartFadeInOut the screen stays covered until
    // another fade is started, because the dropped action also held the way back.
    if (_instance)
        _instance->_onFadeFinish = {};
}

bool CameraFade::Loading()
{
    return _instance && _instance->m_canvas && _instance->m_canvas->IsEnabled();
}

void CameraFade::Begin(FadeMode p_fade, bool p_loading, float p_time, std::function<void()> p_onFadeFinish, float p_delay)
{
    _delay = p_delay;
    if (m_infoObject)
        m_infoObject->SetActive(p_loading);
    if (m_loading)
        m_loading->SetActive(!p_loading);
    // The language may have changed since the last fade.
    for (const auto& text : Owner().GetComponentsInChildren<Quorvel::LocalizedText>(true))
        text->Localize();
    // Must come before _fade is set below: the old mode tells whether the screen was already being
    // covered, and then the event isn't published again.
    if (p_fade == FadeMode::Out && p_loading && _fade != FadeMode::Out)
        Life::Guard(*this, "the start of a loading", [] { NotificationSystem::Publish(LoadingStartEvent()); });
    _currentDelay = 0;
    if (m_canvas)
        m_canvas->SetEnabled(true);
    _isLoading = p_loading;
    _fade = p_fade;
    _currentTime = _totalTime = p_time;
    _onFadeFinish = std::move(p_onFadeFinish);
}

void CameraFade::Update()
{
    if (_currentTime <= 0)
        return;
    const float passed = Clock::Current().DeltaTime();
    // During the delay the progress stays 0, so a fade in keeps the screen at its starting level.
    if (_currentDelay < _delay)
        _currentDelay += passed;
    else
        _currentTime = std::max(_currentTime - passed, 0.0f);
    // With 0.2 of 0.5 seconds left, this is 0.6. A total of 0 never gets here, as Update has
    // returned by then.
    const float progress = 1 - _currentTime / _totalTime;
    Show(progress);
    if (progress >= 1)
        Complete();
}

void CameraFade::Show(float p_progress)
{
    const float covered = m_animationCurve.Evaluate(p_progress);
    const float level = _fade == FadeMode::In ? 1 - covered : covered;
    AudioGlobalEmitter::SetRTPCValue("Screen_loading", level);
    if (m_image)
        m_image->m_color.a = level;
    if (m_info && _isLoading)
        m_info->m_alpha = level;
}

void CameraFade::Complete()
{
    // After a fade out the canvas stays enabled, and so Loading stays true.
    if (_fade == FadeMode::In)
    {
        if (m_canvas)
            m_canvas->SetEnabled(false);
        if (m_infoObject)
            m_infoObject->SetActive(false);
    }
    // Taken out first: the action usually starts the next fade, which sets its own action.
    if (const auto finish = std::exchange(_onFadeFinish, {}))
        finish();
}
