/*
 * Records start and end times by name and writes the whole list to the day's file whenever one is
 * stopped. The static functions work on the instance that woke last.
 */
#include "session/debug/LogTime.h"

#include "core/storage/LocalFile.h"
#include "engine/object/Clock.h"
#include "engine/platform/DeviceStorage.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <chrono>
#include <fmt/format.h>

namespace
{
/// 1 on the first of January.
int DayOfYear(double p_date)
{
    using namespace std::chrono;
    // Cuts the time down to its day and counts from the first of January: for 1 February the
    // difference is 31, so the result is 32.
    const sys_days today = floor<days>(sys_seconds(seconds(static_cast<std::int64_t>(p_date))));
    return static_cast<int>((today - sys_days(year_month_day(today).year() / January / 1)).count()) + 1;
}
} // namespace

void LogTime::StartLog(const std::string& p_key)
{
    if (_instance)
        _instance->_logs.push_back({p_key, Clock::Current().DeviceDate(), {}});
}

void LogTime::StopLog(const std::string& p_key)
{
    if (!_instance)
        return;
    auto& logs = _instance->_logs;
    // Searches from the back to get the newest measurement of this name.
    const auto last = std::find_if(logs.rbegin(), logs.rend(), [&](const LogTimeData& p_log) { return p_log.m_key == p_key; });
    if (last == logs.rend())
        return Log::Info("Key not found {}", p_key);
    // Stopping it again keeps the first end.
    if (!last->m_end)
        last->m_end = Clock::Current().DeviceDate();
    _instance->Save();
}

void LogTime::Save() const
{
    const double now = Clock::Current().DeviceDate();
    std::string text;
    // A running measurement is written with its time so far.
    for (const LogTimeData& log : _logs)
        text += fmt::format("{} = {}\n", log.m_key, static_cast<std::int64_t>((log.m_end.value_or(now) - log.m_start) * 1000));
    LocalFile::WriteText(DeviceStorage::DataFolder() / fmt::format("log-{}.txt", DayOfYear(now)), text);
}
