#pragma once
// What the player did and when, as a readable text file with one event a line:
//
//     # After 1.25 seconds, finger 1 touches the window 640 pixels from its left edge and 360 from its lower edge.
//     1.25 touch-down 1 640 360
//     2 key-down Escape
//     2.5 text "Anna"
//
// The source lists the names of all events and keys.
//
// The frame loop plays it before each World::Frame, after the window's events. Played with the frame times of its recording, every event
// falls into the same frame again.
#include "engine/input/Input.h"

#include <filesystem>
#include <string_view>
#include <vector>

class InputRecording
{
public:
    /// False, with a log line, when the file can't be read or a line is wrong.
    bool Read(const std::filesystem::path& p_file);
    bool ReadText(std::string_view p_text, std::string_view p_name);
    bool Write(const std::filesystem::path& p_file) const;
    std::string WriteText() const;

    void Add(double p_seconds, const Input::Event& p_event) { _events.push_back({p_seconds, p_event}); }

    /// Feeds the events up to this time (Clock::UnscaledTime).
    void Play(double p_seconds);
    bool IsOver() const { return _next == _events.size(); }

private:
    struct TimedEvent
    {
        double m_seconds;
        Input::Event m_event;
    };
    std::vector<TimedEvent> _events;
    std::size_t _next = 0;
};
