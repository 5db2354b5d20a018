#pragma once
// Lists of modifier names by unit name key, in the order in which the units were added. The JSON of an army contains such a table and must
// keep its order.
#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class ModifierTable : public std::vector<std::pair<std::string, std::vector<std::string>>>
{
public:
    using Names = std::vector<std::string>;

    /// Null when the unit has no entry. Valid until the next change.
    const Names* Find(std::string_view p_unitNameKey) const
    {
        const auto entry = std::ranges::find(*this, p_unitNameKey, &value_type::first);
        return entry == end() ? nullptr : &entry->second;
    }
    /// The unit's list. Adds an empty one when there is none.
    Names& operator[](std::string_view p_unitNameKey)
    {
        const auto entry = std::ranges::find(*this, p_unitNameKey, &value_type::first);
        return entry == end() ? emplace_back(p_unitNameKey, Names()).second : entry->second;
    }
};
