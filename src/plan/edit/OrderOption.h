#pragma once
// The time wheel itself: turning it sets the time of a planned order, of its waypoint or of a hero's skill, in steps of five
// seconds. Letting go after a turn closes it, unless a lesson demands another time.
#include "engine/object/Component.h"

#include <vector>

class Animator;
class Image;
class OrderDisplay;
class RectTransform;
class Slider;
class Squad;
class Timer;

class OrderOption : public Component
{
public:
    Ref<Slider> m_slider; ///< its value is the number of steps; calls ChangeTimer
    Ref<OrderDisplay> m_display;
    Ref<Animator> m_animator; ///< has the parameter "Open"
    Ref<Image> m_fill;        ///< in the colour of the hero's banner, like m_background
    Ref<Image> m_background;
    Ref<RectTransform> m_place; ///< in the right half of the screen, or in the left when its order or token lies on the right

    void OnEnable() override { _modified = false; }
    void Start() override;
    void Update() override;

    void InitTimer(const std::shared_ptr<Timer>& p_timer, bool p_isWaypoint);
    void ChangeTimer();
    /// Closes the wheel, unless a lesson demands another time. Also bound to a tap beside it.
    void Close();
    void FoldAway();

private:
    void ApplyHeroColor() const;
    void MakeRoom() const;

    static constexpr int _step = 5; ///< seconds

    std::shared_ptr<Timer> _timer;
    bool _modified = false; ///< the player has turned the wheel

    BOOST_DESCRIBE_CLASS(OrderOption, (Component), (m_slider, m_display, m_animator, m_fill, m_background, m_place, ChangeTimer, Close), (),
                         ())
};
