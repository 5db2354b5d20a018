/*
 * Splits a duration into days, hours, minutes and seconds and joins the parts that matter,
 * dropping fractions of a second.
 */
#include "base/TimerDisplay.h"

#include "core/language/LanguageManager.h"

std::string TimerDisplay::StringForTime(double p_time, bool p_compactFormat, bool p_ignoreSec)
{
    const auto total = static_cast<long long>(p_time);
    // 93784 seconds become 1 day, 2 hours, 3 minutes and 4 seconds; the compact form stops after
    // the hours.
    const long long days = total / 86400, hours = total % 86400 / 3600, minutes = total % 3600 / 60, seconds = total % 60;

    std::string text;
    const auto add = [&](long long p_amount, const char* p_unit)
    { text += (text.empty() ? "" : " ") + std::to_string(p_amount) + Quorvel::LanguageManager::GetStringForKey(p_unit); };
    if (days >= 1)
        add(days, "common.day.short");
    if (hours >= 1)
        add(hours, "common.hour.short");
    if (minutes >= 1 && (days < 1 || !p_compactFormat))
        add(minutes, "common.minute.short");
    // Zero seconds are left out only after another part, so a duration of 0 still reads "0s". With
    // p_ignoreSec, anything under a minute gives an empty text.
    const bool isWhole = seconds <= 0 && !text.empty();
    const bool isLong = p_compactFormat && (days > 0 || hours > 0);
    if (!isWhole && !isLong && !p_ignoreSec)
        add(seconds, "common.second.short");
    return text;
}
