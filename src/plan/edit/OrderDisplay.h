#pragma once
// The middle of the time wheel: the set time, the battle's length minus that time, and the icon of the order or skill.
#include "engine/object/Component.h"

class Image;
class Sprite;
class Text;
class Timer;

class OrderDisplay : public Component
{
public:
    // Each may be absent.
    Ref<Text> m_infoText;
    Ref<Text> m_timerValue;
    Ref<Text> m_timerTotal; ///< the battle's length minus the set time
    Ref<Image> m_pieTime;   ///< shows the time as a share of the battle's length
    Ref<Image> m_icon;
    std::shared_ptr<Sprite> m_defaultIcon; ///< for orders
    std::shared_ptr<Sprite> m_defaultWaypointIcon;
    bool m_isWaypoint = false;

    void Start() override;

    void SetTimer(const std::shared_ptr<Timer>& p_timer);
    void UpdateTimer();

private:
    std::shared_ptr<Timer> _timer;

    BOOST_DESCRIBE_CLASS(OrderDisplay, (Component),
                         (m_infoText, m_timerValue, m_timerTotal, m_pieTime, m_icon, m_defaultIcon, m_defaultWaypointIcon, m_isWaypoint),
                         (), ())
};
