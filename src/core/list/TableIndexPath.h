#pragma once
// Where a cell of a table stands in the data: the section, and the place in it, both counted from 0.
#include <compare>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

namespace Table
{
struct IndexPath
{
    std::int32_t m_section = 0;
    std::int32_t m_index = 0;

    static const IndexPath zero;

    /// "IndexPath (0/12)"
    std::string ToString() const { return "IndexPath (" + std::to_string(m_section) + "/" + std::to_string(m_index) + ")"; }

    friend auto operator<=>(const IndexPath&, const IndexPath&) = default;
};
inline constexpr IndexPath IndexPath::zero{};
} // namespace Table

template <>
struct std::hash<Table::IndexPath>
{
    std::size_t operator()(const Table::IndexPath& p_path) const noexcept
    {
        return static_cast<std::uint32_t>(p_path.m_section ^ p_path.m_index);
    }
};
