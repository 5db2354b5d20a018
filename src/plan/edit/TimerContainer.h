#pragma once
// The small clock above an order's banner, its waypoint or a hero's skill in a defence plan. It stays hidden while the time is 0.
// OpenOrderOption opens the wheel that sets the time.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "plan/order/Timer.h"

class Camera;
class Text;

class TimerContainer : public Component,
                       public Hears<TimerContainer, TimerUpdateEvent>
{
public:
    Ref<SceneObject> m_rootDisplay;
    Ref<Text> m_timeLabel;

    void Awake() override;
    void HandleEvent(const TimerUpdateEvent& p_event);

    /// Sets the timer that the clock shows; null hides the clock.
    void Init(const std::shared_ptr<Timer>& p_timer);
    /// Shows or hides the clock at its parent's place on the screen, with p_raised a little higher.
    void DisplayTime(bool p_enable, bool p_raised);
    void OpenOrderOption(bool p_isWaypoint);

private:
    void Place(bool p_raised) const;
    void WriteTime() const;

    std::shared_ptr<Timer> _timer;
    Ref<Camera> _camera;

    BOOST_DESCRIBE_CLASS(TimerContainer, (Component), (m_rootDisplay, m_timeLabel, OpenOrderOption), (), ())
};
