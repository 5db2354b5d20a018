#pragma once
// JSON text to Value and back. Hostile input (deep nesting, cut-off text, wrong encoding) gives an error text, never a crash.
#include "engine/object/Value.h"

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// Where the members of each container stand in their file, for messages about a content file's mistakes.
class JsonLines
{
public:
    /// The line of a member by its position. p_container is the address of Items() or Members(). 0 when unknown.
    int Of(const void* p_container, std::size_t p_position) const;
    /// The line of a dictionary's member by key; without such a member, the line where the dictionary begins. 0 when unknown.
    int Of(const Value& p_dictionary, std::string_view p_key) const;

    // Only for ReadJson.
    void Begin(const void* p_container, int p_line) { _lines[p_container] = {p_line}; }
    void AddMember(const void* p_container, int p_line) { _lines[p_container].push_back(p_line); }

private:
    std::unordered_map<const void*, std::vector<int>> _lines; ///< for each container: its own line, then its members'
};

struct JsonResult
{
    Value m_value;
    std::string m_error; ///< empty when the text was read whole
    int m_line = 0;      ///< line of the error
    explicit operator bool() const { return m_error.empty(); }
};

/// Containers nested deeper can't be read, and are written as null.
inline constexpr int kJsonMaxDepth = 200;

JsonResult ReadJson(std::string_view p_text, JsonLines* p_lines = nullptr);

/// Compact JSON in UTF-8 (wrong bytes are replaced), with the members in their order. Numbers have the shortest text that reads back as the
/// same number; decimals keep a point or an exponent ("2.0"), so that they stay decimals. Enumerators are written by name (unnamed ones as
/// numbers), vectors as lists, colours as their text. Objects, infinity, NaN, containers inside themselves and containers nested too deep
/// become null.
std::string WriteJson(const Value& p_value);
