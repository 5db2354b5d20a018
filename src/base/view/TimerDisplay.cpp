/*
 * Puts a time bar over an object and keeps it in step with a countdown. Create clones the template
 * and sets the icon; after that, UpdateTimer turns the time left into progress and passes it on
 * only when the change is big enough to see. _lastPercent and _lastTime hold what was last shown,
 * and a drop in progress counts as a new upgrade and renews both.
 */
#include "base/view/TimerDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Slider.h"

#include <cmath>

TimerDisplay* TimerDisplay::Create(SceneObject& p_parent, const std::shared_ptr<Sprite>& p_icon, bool p_showBanner)
{
    constexpr glm::vec3 kOverTheBuilding{0, 4, 0};
    const auto bar = Assets::LoadTemplate("CampTimeBar");
    if (!Assets::IsWhole(*bar))
        return nullptr; // a stand-in has no display, and each update would add another one
    // Created without a parent and then moved, the bar keeps its own size.
    SceneObject& object = Instantiate(*bar);
    object.SetParent(&p_parent);
    object.SetLocalPosition(kOverTheBuilding);
    auto* const display = object.GetComponentInChildren<TimerDisplay>(true);
    if (!display)
        return nullptr;
    if (p_icon)
    {
        display->SetIcon(p_icon);
        display->m_defaultSprite = nullptr; // otherwise Start() would show it again
    }
    display->ShowBackgroundIcon(p_showBanner);
    return display;
}

void TimerDisplay::SetIcon(const std::shared_ptr<Sprite>& p_icon)
{
    // A null sprite keeps the current icon, so Start() changes nothing once Create has cleared
    // m_defaultSprite.
    if (m_icon && p_icon)
        m_icon->m_sprite = p_icon;
}

void TimerDisplay::ShowBackgroundIcon(bool p_display)
{
    if (m_iconBackground)
        m_iconBackground->SetEnabled(p_display);
}

void TimerDisplay::UpdateTimer(double p_current, double p_total)
{
    // With 30 of 120 seconds left, this is 1 - 0.25 = 0.75. A total of 0 gives 0, which hides the
    // bar instead of dividing by zero.
    const double progress = p_total > 0 ? 1 - p_current / p_total : 0;
    if (m_timerRoot)
        m_timerRoot->SetActive(progress > 0);
    if (progress <= 0)
        return;
    // Half a percent: in an upgrade of 1000 seconds, the slider moves about every 5 seconds.
    constexpr double kVisibleStep = 0.005;
    if (progress < _lastPercent) // another upgrade began
    {
        // A difference of 2 passes the check below, so the text is rewritten at once.
        _lastTime = p_current + 2;
        ShowProgress(progress);
    }
    else if (_lastPercent == 0 || progress - _lastPercent > kVisibleStep)
        ShowProgress(progress);
    // Text written at 90 seconds stays until less than 89 are left. The huge initial value lets
    // the first call through.
    if (_lastTime - p_current <= 1)
        return;
    _lastTime = static_cast<float>(std::max(0.0, p_current));
    if (m_timerText)
        m_timerText->m_text = StringForTime(_lastTime, true, false);
}

void TimerDisplay::ShowProgress(double p_progress)
{
    _lastPercent = p_progress;
    if (m_timerSlider)
        m_timerSlider->SetValue(static_cast<float>(p_progress));
}

std::string TimerDisplay::StringForTime(double p_time, bool p_compactFormat, bool p_ignoreSec)
{
    using Quorvel::Utils::DAY;
    using Quorvel::Utils::HOUR;
    // Takes the rest below the larger unit, then counts the smaller one in it: of 93784 seconds,
    // 7384 remain below a day, which makes 2 hours.
    const auto part = [&](int p_whole, int p_unit) { return static_cast<std::int64_t>(std::fmod(p_time, p_whole)) / p_unit; };
    const std::int64_t days = static_cast<std::int64_t>(p_time) / DAY;
    const std::int64_t hours = part(DAY, HOUR);
    const std::int64_t minutes = part(HOUR, 60);
    const std::int64_t seconds = part(60, 1);

    std::string text;
    const auto add = [&text](std::int64_t p_number, const char* p_unit)
    { text += (text.empty() ? "" : " ") + std::to_string(p_number) + Quorvel::LanguageManager::GetStringForKey(p_unit); };
    if (days > 0)
        add(days, "common.day.short");
    if (hours > 0)
        add(hours, "common.hour.short");
    if (minutes > 0 && (days < 1 || !p_compactFormat))
        add(minutes, "common.minute.short");
    const bool isLong = days > 0 || hours > 0;
    // Zero seconds are dropped after a larger unit, so 120 gives only the minutes, while 0 still
    // gives a text with zero seconds.
    const bool isWhole = seconds <= 0 && (isLong || minutes > 0);
    if (!isWhole && !(p_compactFormat && isLong) && !p_ignoreSec)
        add(seconds, "common.second.short");
    return text;
}
