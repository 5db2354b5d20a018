/*
 * Sends each line either to the newest capture or to the recent lines and stderr, never to both.
 * The captures form a stack, linked by _previous, so they must end in the reverse order of their
 * creation.
 */
#include "engine/platform/Log.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <deque>
#include <mutex>

namespace
{
LogCapture* newestCapture = nullptr;
std::atomic<int> errorCount = 0;

constexpr std::size_t kRecentLines = 100;
std::mutex recentLock;
std::deque<Log::Line> recentLines;

void Remember(LogLevel p_level, const std::string& p_line)
{
    const std::lock_guard lock(recentLock);
    recentLines.push_back({p_level, p_line});
    // The 101st line pushes out the oldest.
    if (recentLines.size() > kRecentLines)
        recentLines.pop_front();
}
} // namespace

void Log::Write(LogLevel p_level, const std::string& p_line)
{
    // Counted before the capture is looked at, so captured errors count too.
    if (p_level == LogLevel::Error)
        ++errorCount;
    if (newestCapture)
    {
        newestCapture->_lines.push_back({p_level, p_line});
        return;
    }
    Remember(p_level, p_line);
    const char* const before = p_level == LogLevel::Error ? "ERROR " : p_level == LogLevel::Warning ? "WARNING " : "";
    const std::string line = before + p_line + '\n';
    // One call, so that lines of several threads don't mix.
    std::fwrite(line.data(), 1, line.size(), stderr);
}

int Log::ErrorCount()
{
    return errorCount;
}

std::vector<Log::Line> Log::Recent()
{
    // Returns a copy made under the lock, since other threads may log meanwhile.
    const std::lock_guard lock(recentLock);
    return {recentLines.begin(), recentLines.end()};
}

LogCapture::LogCapture() : _previous(newestCapture)
{
    newestCapture = this;
}

LogCapture::~LogCapture()
{
    // With captures A and then B, the end of B makes A the newest again.
    newestCapture = _previous;
}

int LogCapture::Count(std::string_view p_part) const
{
    return static_cast<int>(
        std::count_if(_lines.begin(), _lines.end(), [&](const Line& p_line) { return p_line.m_text.find(p_part) != std::string::npos; }));
}
