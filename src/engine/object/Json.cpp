/*
 * Turns JSON text into Values and back. For reading, the nlohmann parser pulls characters through
 * an iterator that notes how far it has come, and sends events to a builder, which keeps a stack
 * of open containers and counts line breaks up to the noted place. On request the builder also
 * records the lines of containers and their members, and the lookups answer from these later.
 * Writing walks the Value recursively and remembers the containers around it, so that cycles and
 * too deep nesting end in null.
 */
#include "engine/object/Json.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <limits>
#include <nlohmann/json.hpp>

// Slot 0 holds the line of the container itself and slot i + 1 that of member i, so position 2
// reads slot 3. An unknown container or a position past the end gives 0.
int JsonLines::Of(const void* p_container, std::size_t p_position) const
{
    const auto found = _lines.find(p_container);
    return found != _lines.end() && p_position + 1 < found->second.size() ? found->second[p_position + 1] : 0;
}

// Uses the key's place in the dictionary as its place among the recorded lines, so both must keep
// the same order. A missing key falls back to the line of the dictionary itself.
int JsonLines::Of(const Value& p_dictionary, std::string_view p_key) const
{
    const Dictionary& members = p_dictionary.Members();
    const auto member = std::find_if(members.begin(), members.end(), [&](const auto& p_each) { return p_each.first == p_key; });
    if (member != members.end())
        return Of(&members, static_cast<std::size_t>(member - members.begin()));
    const auto found = _lines.find(&members);
    return found != _lines.end() ? found->second.front() : 0;
}

namespace
{
/// An iterator over the text that records how far the parser has read.
class TrackedText
{
public:
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    TrackedText(const char* p_at, const char** p_reached) : _at(p_at), _reached(p_reached) {}
    reference operator*() const { return *_at; }
    // Notes the character being left, not the next one. The place is kept behind a pointer, so
    // copies of the iterator made by the parser report to the same spot.
    TrackedText& operator++()
    {
        *_reached = _at++;
        return *this;
    }
    friend bool operator==(const TrackedText& p_left, const TrackedText& p_right) { return p_left._at == p_right._at; }

private:
    const char* _at;
    const char** _reached; ///< receives the position of the last character read
};

/// Builds the value from the parser's events.
class Builder
{
public:
    Builder(std::string_view p_text, JsonLines* p_lines) : m_reached(p_text.data()), _lines(p_lines), _counted(p_text.data()) {}

    JsonResult m_result;
    const char* m_reached;

    bool null() { return Put({}); }
    bool boolean(bool p_value) { return Put(p_value); }
    bool number_integer(std::int64_t p_value)
    {
        if (p_value < std::numeric_limits<std::int32_t>::min() || p_value > std::numeric_limits<std::int32_t>::max())
            return Put(p_value);
        return Put(static_cast<std::int32_t>(p_value));
    }
    // The parser sends integers without a minus sign here. 5 ends up as 32 bits, 3000000000 as 64,
    // and anything above the signed 64-bit limit becomes a double, which may lose its low digits.
    bool number_unsigned(std::uint64_t p_value)
    {
        if (p_value > static_cast<std::uint64_t>(std::numeric_limits<std::int64_t>::max()))
            return Put(static_cast<double>(p_value));
        return number_integer(static_cast<std::int64_t>(p_value));
    }
    bool number_float(double p_value, const std::string&) { return Put(p_value); }
    bool string(std::string& p_value) { return Put(std::move(p_value)); }
    bool binary(std::vector<std::uint8_t>&) { return false; }

    bool start_object(std::size_t) { return Open(Value::NewDictionary()); }
    bool start_array(std::size_t) { return Open(Value::NewList()); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }
    bool key(std::string& p_key)
    {
        _key = std::move(p_key);
        // A repeated key gets no second line, which would shift the lines of later keys away from
        // their places in the dictionary. The line is taken at the key because its value may start
        // further down.
        if (_lines && !_open.back().Has(_key))
            _lines->AddMember(&_open.back().Members(), Line());
        return true;
    }

    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& p_error)
    {
        // p_error says "[...] parse error at line 3, column 7: syntax error while parsing value - invalid string: ...; last read: '...'".
        // Only the reason is kept: what was read last may be a secret.
        std::string_view reason = p_error.what();
        // Cuts up to "] " and then up to " - ", which leaves "invalid string: ..." in the example.
        // A mark that is not found cuts nothing.
        for (const std::string_view before : {"] ", " - "})
            if (const auto at = reason.find(before); at != std::string_view::npos)
                reason.remove_prefix(at + before.size());
        return Fail(std::string(reason.substr(0, reason.find("; last read"))));
    }

private:
    bool Put(Value p_value)
    {
        if (_open.empty())
            m_result.m_value = std::move(p_value);
        else if (Value& container = _open.back(); container.IsList())
        {
            if (_lines)
                _lines->AddMember(&container.Items(), Line());
            container.Add(std::move(p_value));
        }
        else
            container.Set(_key, std::move(p_value));
        return true;
    }
    bool Open(Value p_container)
    {
        // Tested before the container is added, so kJsonMaxDepth nested containers are accepted
        // and one more stops the parse.
        if (_open.size() == kJsonMaxDepth)
            return Fail(fmt::format("more than {} containers inside each other", kJsonMaxDepth));
        if (_lines)
            _lines->Begin(p_container.IsList() ? static_cast<const void*>(&p_container.Items()) : &p_container.Members(), Line());
        // Must come before the push, after which _open.back() would be the container itself. Later
        // members are added to the one in _open, so this relies on copies of a container Value
        // sharing their contents.
        Put(p_container);
        _open.push_back(std::move(p_container));
        return true;
    }
    bool Close()
    {
        _open.pop_back();
        return true;
    }
    bool Fail(std::string p_reason)
    {
        m_result.m_error = std::move(p_reason);
        m_result.m_line = Line();
        return false;
    }
    int Line()
    {
        // Continues where the last count stopped, so no part of the text is counted twice. The
        // last character read is left out: a newline that the parser reads to find the end of a
        // number does not move that number to the next line.
        _line += static_cast<int>(std::count(_counted, m_reached, '\n'));
        _counted = m_reached;
        return _line;
    }

    std::vector<Value> _open;
    std::string _key;
    JsonLines* _lines;
    const char* _counted;
    int _line = 1;
};

class Writer
{
public:
    std::string m_text;

    void Write(const Value& p_value)
    {
        switch (p_value.GetKind())
        {
        case Value::Kind::None:
        case Value::Kind::Object:
            m_text += "null";
            break;
        case Value::Kind::Bool:
            m_text += p_value.AsBool() ? "true" : "false";
            break;
        case Value::Kind::Int:
        case Value::Kind::Long:
            fmt::format_to(std::back_inserter(m_text), "{}", p_value.AsLong());
            break;
        case Value::Kind::Float:
            WriteNumber(p_value.AsFloat());
            break;
        case Value::Kind::Double:
            WriteNumber(p_value.AsDouble());
            break;
        case Value::Kind::Text:
            WriteText(p_value.AsText());
            break;
        case Value::Kind::Enum:
            WriteEnum(*p_value.TryGet<EnumValue>());
            break;
        case Value::Kind::Vector2:
            WriteVector(*p_value.TryGet<glm::vec2>());
            break;
        case Value::Kind::Vector3:
            WriteVector(*p_value.TryGet<glm::vec3>());
            break;
        case Value::Kind::Vector4:
            WriteVector(*p_value.TryGet<glm::vec4>());
            break;
        case Value::Kind::Color:
            WriteText(p_value.TryGet<Color>()->ToText());
            break;
        case Value::Kind::List:
            WriteContainer(&p_value.Items(), [&] { WriteList(p_value.Items()); });
            break;
        case Value::Kind::Dictionary:
            WriteContainer(&p_value.Members(), [&] { WriteMembers(p_value.Members()); });
            break;
        }
    }

private:
    template <class Number>
    void WriteNumber(Number p_number)
    {
        // JSON has no spelling for infinity or NaN.
        if (!std::isfinite(p_number))
        {
            m_text += "null";
            return;
        }
        const std::string number = fmt::format("{}", p_number);
        m_text += number;
        // Keeps the number floating when it is read back: 2 becomes 2.0, while 0.5 and 1e+20
        // already show it.
        if (number.find_first_of(".e") == std::string::npos)
            m_text += ".0";
    }
    void WriteText(const std::string& p_text)
    {
        // Printable ASCII without quotes or backslashes needs no escaping and is appended
        // directly. Other texts go through dump, where replace puts U+FFFD for invalid UTF-8
        // instead of throwing.
        const auto isPlain = [](char p_char) { return p_char >= ' ' && p_char < 127 && p_char != '"' && p_char != '\\'; };
        if (std::all_of(p_text.begin(), p_text.end(), isPlain))
            m_text.append(1, '"').append(p_text).append(1, '"');
        else
            m_text += nlohmann::json(p_text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    }
    void WriteEnum(const EnumValue& p_value)
    {
        if (p_value.m_name.empty())
            fmt::format_to(std::back_inserter(m_text), "{}", p_value.m_number);
        else
            WriteText(std::string(p_value.m_name));
    }
    template <class Vector>
    void WriteVector(const Vector& p_vector)
    {
        for (glm::length_t i = 0; i < Vector::length(); ++i)
        {
            m_text += i ? ',' : '[';
            WriteNumber(p_vector[i]);
        }
        m_text += ']';
    }
    template <class Function>
    void WriteContainer(const void* p_container, Function p_write)
    {
        // _path holds only the containers around this one, so a container inside itself becomes
        // null, while one that appears twice side by side is written twice.
        if (_path.size() == kJsonMaxDepth || std::find(_path.begin(), _path.end(), p_container) != _path.end())
        {
            m_text += "null";
            return;
        }
        _path.push_back(p_container);
        p_write();
        _path.pop_back();
    }
    void WriteList(const Value::List& p_items)
    {
        m_text += '[';
        for (const Value& item : p_items)
        {
            if (&item != &p_items.front())
                m_text += ',';
            Write(item);
        }
        m_text += ']';
    }
    void WriteMembers(const Dictionary& p_members)
    {
        m_text += '{';
        for (const auto& [key, value] : p_members)
        {
            // An opening brace at the end means that no member has been written yet. No written
            // value ends in one, since even the text "a{" ends with its quote.
            if (m_text.back() != '{')
                m_text += ',';
            WriteText(key);
            m_text += ':';
            Write(value);
        }
        m_text += '}';
    }

    std::vector<const void*> _path; ///< the containers around the current value
};
} // namespace

JsonResult ReadJson(std::string_view p_text, JsonLines* p_lines)
{
    Builder builder(p_text, p_lines);
    const TrackedText first(p_text.data(), &builder.m_reached);
    const TrackedText last(p_text.data() + p_text.size(), &builder.m_reached);
    // Parsing can fail when part of the value is already built, or when more text follows a
    // complete one, so the value is dropped and the error with its line remains.
    if (!nlohmann::json::sax_parse(first, last, &builder))
        builder.m_result.m_value = {};
    return std::move(builder.m_result);
}

std::string WriteJson(const Value& p_value)
{
    Writer writer;
    writer.Write(p_value);
    return std::move(writer.m_text);
}
