/*
 * Turns timed input events into lines of text and back, and feeds them to Input when their time
 * has come. Reading cuts each line from left to right with small helpers that shorten the same
 * view, while writing formats the same fields in the same order, so both directions must change
 * together. ReadText insists on rising times, because Play walks forward through the events with
 * _next and doesn't search.
 */
#include "engine/input/InputRecording.h"

#include "engine/object/NumberText.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <fstream>
#include <nlohmann/json.hpp>
#include <optional>
#include <sstream>

namespace
{
using Event = Input::Event;
using Kind = Event::Kind;

/// In the order of Event::Kind.
constexpr std::array<std::string_view, 11> kKindNames = {"touch-down", "touch-move", "touch-up", "touch-cancel", "mouse-move", "mouse-down",
                                                         "mouse-up",   "wheel",      "key-down", "key-up",       "text"};
/// In the order of Key.
constexpr std::array<std::string_view, static_cast<std::size_t>(Key::Count)> kKeyNames = {
    "Escape", "Return",  "Backspace", "Delete", "Tab", "Left", "Right", "Up", "Down", "Home", "End",
    "Shift",  "Control", "A",         "C",      "V",   "X",    "Space", "F1", "F2",   "F3"};

// Cuts the next word off the front of p_rest: "  12 ab" gives "12" and leaves " ab". At the end of
// the line the word is empty.
std::string_view TakeWord(std::string_view& p_rest)
{
    // A rest without any word gives npos here, and removing more than the view holds is undefined,
    // hence the limit.
    p_rest.remove_prefix(std::min(p_rest.find_first_not_of(' '), p_rest.size()));
    const std::string_view word = p_rest.substr(0, p_rest.find(' '));
    p_rest.remove_prefix(word.size());
    return word;
}

// The word is used up even when it is no number; p_number then keeps its old value.
template <class T>
bool TakeNumber(std::string_view& p_rest, T& p_number)
{
    const std::optional<T> number = ReadNumber<T>(TakeWord(p_rest));
    p_number = number.value_or(p_number);
    return number.has_value();
}

// The position in the table becomes the enum's value, so "touch-up" gives 2, which is
// Kind::TouchUp. A new enum value therefore needs its name at the same place.
template <std::size_t N>
std::optional<int> TakeName(std::string_view& p_rest, const std::array<std::string_view, N>& p_names)
{
    const auto found = std::ranges::find(p_names, TakeWord(p_rest));
    return found == p_names.end() ? std::nullopt : std::optional(static_cast<int>(found - p_names.begin()));
}

// Needs m_kind to be set already, since the kind decides which words follow.
bool TakeDetails(std::string_view& p_rest, Event& p_event)
{
    switch (p_event.m_kind)
    {
    case Kind::Wheel:
        return TakeNumber(p_rest, p_event.m_amount);
    case Kind::KeyDown:
    case Kind::KeyUp:
    {
        const auto key = TakeName(p_rest, kKeyNames);
        p_event.m_id = key.value_or(0);
        return key.has_value();
    }
    case Kind::Text:
    {
        // A text may contain spaces, so it takes the whole rest of the line instead of one word.
        // Without exceptions, broken JSON yields a discarded value, which isn't a string.
        const auto text = nlohmann::json::parse(std::exchange(p_rest, {}), nullptr, false);
        if (text.is_string())
            p_event.m_text = text.get<std::string>();
        return text.is_string();
    }
    default:
        // The && keeps the order of reading: "1 640 360" becomes id 1, x 640 and y 360.
        return TakeNumber(p_rest, p_event.m_id) && TakeNumber(p_rest, p_event.m_position.x) && TakeNumber(p_rest, p_event.m_position.y);
    }
}

// The counterpart of TakeDetails. fmt writes as many digits as it takes to tell a number from its
// neighbours, so no precision is lost in the text.
std::string Details(const Event& p_event)
{
    switch (p_event.m_kind)
    {
    case Kind::Wheel:
        return fmt::format("{}", p_event.m_amount);
    case Kind::KeyDown:
    case Kind::KeyUp:
        return std::string(kKeyNames.at(static_cast<std::size_t>(p_event.m_id)));
    case Kind::Text:
        // JSON escapes line breaks, which keeps the event on one line. Invalid UTF-8 is replaced,
        // as dump would otherwise throw.
        return nlohmann::json(p_event.m_text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    default:
        return fmt::format("{} {} {}", p_event.m_id, p_event.m_position.x, p_event.m_position.y);
    }
}
} // namespace

bool InputRecording::Read(const std::filesystem::path& p_file)
{
    std::ifstream file(p_file);
    std::ostringstream text;
    if (!file || !(text << file.rdbuf()))
    {
        Log::Error("{}: can't read the recorded input", p_file.string());
        return false;
    }
    return ReadText(text.str(), p_file.string());
}

bool InputRecording::ReadText(std::string_view p_text, std::string_view p_name)
{
    // Collected apart from _events, so that a wrong line leaves the present recording and its
    // position untouched.
    std::vector<TimedEvent> events;
    std::istringstream lines{std::string(p_text)};
    int number = 0;
    for (std::string line; std::getline(lines, line);)
    {
        ++number;
        if (line.empty() || line[0] == '#')
            continue;
        std::string_view rest = line;
        TimedEvent event{};
        std::optional<int> kind;
        bool good = TakeNumber(rest, event.m_seconds) && (kind = TakeName(rest, kKindNames));
        // The 0 only fills the gap when no kind was found; good is false then, and the details
        // aren't read.
        event.m_event.m_kind = static_cast<Kind>(kind.value_or(0));
        // Words left over make the line wrong, too, as in "2 key-down Escape again".
        good = good && TakeDetails(rest, event.m_event) && TakeWord(rest).empty();
        if (!good || (!events.empty() && event.m_seconds < events.back().m_seconds))
        {
            Log::Error("{}:{}: expected a later time, an event and its details, found \"{}\"", p_name, number, line);
            return false;
        }
        events.push_back(std::move(event));
    }
    _events = std::move(events);
    _next = 0;
    return true;
}

bool InputRecording::Write(const std::filesystem::path& p_file) const
{
    std::ofstream file(p_file);
    file << WriteText();
    // Closing writes out what is still buffered, so some errors show only afterwards. That is why
    // the check follows it.
    file.close();
    if (!file)
        Log::Error("{}: can't write the recorded input", p_file.string());
    return !file.fail();
}

std::string InputRecording::WriteText() const
{
    // ReadText skips this line because of its #.
    std::string text = "# seconds, event, details: points are pixels from the lower left\n";
    for (const TimedEvent& event : _events)
        text += fmt::format("{} {} {}\n", event.m_seconds, kKindNames.at(static_cast<std::size_t>(event.m_event.m_kind)),
                            Details(event.m_event));
    return text;
}

// With events at 1, 1.5 and 2 seconds, Play(1.5) feeds the first two and leaves _next at 2. An
// earlier time later on feeds nothing again.
void InputRecording::Play(double p_seconds)
{
    for (; _next < _events.size() && _events[_next].m_seconds <= p_seconds; ++_next)
        Input::Feed(_events[_next].m_event);
}
