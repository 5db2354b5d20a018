#pragma once
// The bar over a place in the camp where an upgrade or a training runs: progress and time left. Its owner must call UpdateTimer in every
// frame. It hides itself while there is no progress.
//
// StringForTime also formats durations for other screens.
#include "engine/object/Component.h"

#include <limits>
#include <memory>
#include <string>

class Image;
class Slider;
class Sprite;
class Text;

class TimerDisplay : public Component
{
public:
    // All parts are optional.
    Ref<SceneObject> m_timerRoot; ///< hidden while there is no progress
    Ref<Slider> m_timerSlider;    ///< 0 to 1
    Ref<Text> m_timerText;
    Ref<Image> m_icon;
    Ref<Image> m_iconBackground;
    std::shared_ptr<Sprite> m_defaultSprite; ///< the icon when no other is given

    /// Creates a timer over the middle of the parent. Null when there is no template. Without p_icon, it shows m_defaultSprite.
    static TimerDisplay* Create(SceneObject& p_parent, const std::shared_ptr<Sprite>& p_icon, bool p_showBanner);

    void Start() override { SetIcon(m_defaultSprite); }

    void SetIcon(const std::shared_ptr<Sprite>& p_icon);
    void ShowBackgroundIcon(bool p_display);
    /// Seconds left, and seconds of the whole upgrade.
    void UpdateTimer(double p_current, double p_total);

    /// "1d 1h 1m 1s". The compact form omits minutes from a day on, seconds from an hour on. With p_ignoreSec, empty below a minute.
    static std::string StringForTime(double p_time, bool p_compactFormat, bool p_ignoreSec);

private:
    void ShowProgress(double p_progress);

    double _lastTime = std::numeric_limits<double>::max(); ///< time left when the text was last written
    double _lastPercent = 0;                               ///< progress that the slider shows

    BOOST_DESCRIBE_CLASS(TimerDisplay, (Component), (m_timerRoot, m_timerSlider, m_timerText, m_icon, m_iconBackground, m_defaultSprite),
                         (), ())
};
