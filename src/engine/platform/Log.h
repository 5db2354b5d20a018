#pragma once
// The game's log: one line for one thing that happened. An error is a fault to fix; the game goes on. Tests read the log through
// LogCapture. Never log a key, a token or a password.
#include <fmt/format.h>
#include <string>
#include <vector>

enum class LogLevel
{
    Info,
    Warning,
    Error
};

namespace Log
{
/// Logs a finished line. The templates below format theirs first.
void Write(LogLevel p_level, const std::string& p_line);

template <class... Args>
void Info(fmt::format_string<Args...> p_format, Args&&... p_args)
{
    Write(LogLevel::Info, fmt::format(p_format, std::forward<Args>(p_args)...));
}
template <class... Args>
void Warning(fmt::format_string<Args...> p_format, Args&&... p_args)
{
    Write(LogLevel::Warning, fmt::format(p_format, std::forward<Args>(p_args)...));
}
template <class... Args>
void Error(fmt::format_string<Args...> p_format, Args&&... p_args)
{
    Write(LogLevel::Error, fmt::format(p_format, std::forward<Args>(p_args)...));
}
/// How many errors were logged since the process started; the game's exit status depends on it.
int ErrorCount();

struct Line
{
    LogLevel m_level;
    std::string m_text;
};
/// The last lines, the oldest first.
std::vector<Line> Recent();
} // namespace Log

/// While it exists, the log's lines go only to it; with several captures, to the newest.
class LogCapture
{
public:
    using Line = Log::Line;

    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    const std::vector<Line>& Lines() const { return _lines; }
    /// How many captured lines hold this text.
    int Count(std::string_view p_part) const;
    void Clear() { _lines.clear(); }

private:
    friend void Log::Write(LogLevel p_level, const std::string& p_line);
    std::vector<Line> _lines;
    LogCapture* _previous;
};
