/*
 * Writes a timer's time into a label and places it by way of screen coordinates. Init has to come
 * first, because DisplayTime and OpenOrderOption do nothing without a timer. A TimerUpdateEvent
 * rewrites only the text; place and visibility change with the next DisplayTime.
 */
#include "plan/edit/TimerContainer.h"

#include "battle/flow/TimerSystem.h"
#include "engine/render/Camera.h"
#include "engine/ui/text/Text.h"
#include "plan/edit/OrderOptionSystem.h"

void TimerContainer::Awake()
{
    _camera = Camera::Main();
    NotificationSystem::Subscribe(this);
}

void TimerContainer::HandleEvent(const TimerUpdateEvent& p_event)
{
    if (p_event.m_timer == _timer)
        WriteTime();
}

void TimerContainer::Init(const std::shared_ptr<Timer>& p_timer)
{
    _timer = p_timer;
    if (!_timer && m_rootDisplay)
        m_rootDisplay->SetActive(false);
}

void TimerContainer::DisplayTime(bool p_enable, bool p_raised)
{
    if (!_timer || !m_rootDisplay || !m_timeLabel)
        return;
    Place(p_raised);
    m_rootDisplay->SetActive(p_enable && _timer->m_triggerTime != 0);
    WriteTime();
}

void TimerContainer::OpenOrderOption(bool p_isWaypoint)
{
    if (!_timer)
        return;
    OrderOptionSystem::Open(_timer, p_isWaypoint);
    DisplayTime(true, false);
}

void TimerContainer::Place(bool p_raised) const
{
    constexpr float kRaise = 0.05f; ///< of the screen's height
    const SceneObject* const parent = m_rootDisplay->Parent();
    if (!_camera || !parent)
        return;
    glm::vec3 point = _camera->WorldToScreen(parent->Position());
    // Raising in pixels keeps the gap equal at any distance from the camera: 54 pixels on a screen
    // 1080 high.
    if (p_raised)
        point.y += kRaise * static_cast<float>(_camera->PixelSize().y);
    // The point still has the depth from WorldToScreen, which ScreenToWorld needs for the way
    // back.
    m_rootDisplay->SetPosition(_camera->ScreenToWorld(point));
}

void TimerContainer::WriteTime() const
{
    if (m_timeLabel)
        m_timeLabel->m_text = TimerSystem::FormatTime(static_cast<float>(_timer->m_triggerTime), true);
}
