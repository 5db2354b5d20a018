#include "engine/platform/Log.h"

#include <algorithm>
#include <atomic>
#include <cstdio>

namespace
{
LogCapture* newestCapture = nullptr;
std::atomic<int> errorCount = 0;
} // namespace

void Log::Write(LogLevel p_level, const std::string& p_line)
{
    if (p_level == LogLevel::Error)
        ++errorCount;
    if (newestCapture)
    {
        newestCapture->_lines.push_back({p_level, p_line});
        return;
    }
    const char* const before = p_level == LogLevel::Error ? "ERROR " : p_level == LogLevel::Warning ? "WARNING " : "";
    const std::string line = before + p_line + '\n';
    // One call, so that lines of several threads don't mix.
    std::fwrite(line.data(), 1, line.size(), stderr);
}

int Log::ErrorCount()
{
    return errorCount;
}

LogCapture::LogCapture() : _previous(newestCapture)
{
    newestCapture = this;
}

LogCapture::~LogCapture()
{
    newestCapture = _previous;
}

int LogCapture::Count(std::string_view p_part) const
{
    return static_cast<int>(
        std::count_if(_lines.begin(), _lines.end(), [&](const Line& p_line) { return p_line.m_text.find(p_part) != std::string::npos; }));
}
