#pragma once
// The bar over a building that is being improved: how far it is and how long it takes. Whoever shows it tells it the time in
// every frame; it hides itself while there is nothing to show.
//
// Its StringForTime writes every duration of the game.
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
    // All may be absent.
    Ref<SceneObject> m_timerRoot; ///< hidden while there is no progress
    Ref<Slider> m_timerSlider;    ///< 0 to 1
    Ref<Text> m_timerText;
    Ref<Image> m_icon;
    Ref<Image> m_iconBackground;
    std::shared_ptr<Sprite> m_defaultSprite; ///< the icon when no other is given

    /// A new one over the middle of the parent. Null when there is no template. Without an icon it has its own.
    static TimerDisplay* Create(SceneObject& p_parent, const std::shared_ptr<Sprite>& p_icon, bool p_showBanner);

    void Start() override { SetIcon(m_defaultSprite); }

    void SetIcon(const std::shared_ptr<Sprite>& p_icon);
    void ShowBackgroundIcon(bool p_display);
    /// Seconds that are left, and of the whole.
    void UpdateTimer(double p_current, double p_total);

    /// "1d 1h 1m 1s". The compact form shows at most days and hours, or hours and minutes.
    static std::string StringForTime(double p_time, bool p_compactFormat, bool p_ignoreSec);

private:
    void ShowProgress(double p_progress);

    double _lastTime = std::numeric_limits<double>::max(); ///< left when the text was last written
    double _lastPercent = 0;                               ///< at which the slider stands

    BOOST_DESCRIBE_CLASS(TimerDisplay, (Component), (m_timerRoot, m_timerSlider, m_timerText, m_icon, m_iconBackground, m_defaultSprite),
                         (), ())
};
