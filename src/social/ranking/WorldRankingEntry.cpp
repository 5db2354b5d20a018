/*
 * Turns the server's ranking rows into entries ordered by position.
 */
#include "social/ranking/WorldRankingEntry.h"

#include "core/util/Reading.h"

#include <algorithm>

namespace
{
// A row that lacks one of these keys is dropped, while a trophy count or position that can't be
// read as a number becomes 0.
bool IsDataValid(const Value& p_row)
{
    return std::ranges::all_of(std::initializer_list<const char*>{"id", "nick", "trophies", "position"},
                               [&](const char* p_key) { return p_row.Has(p_key); });
}
} // namespace

std::vector<WorldRankingEntry> WorldRankingEntry::Read(const Value& p_rows)
{
    std::vector<WorldRankingEntry> entries;
    for (const Value& row : p_rows.Items())
        if (IsDataValid(row))
            entries.push_back({row["id"].ToText(), row["nick"].ToText(), Reading::TryInteger(row, "trophies").value_or(0),
                               Reading::TryInteger(row, "position").value_or(0)});
    // Stable, so rows with equal positions keep the order of the reply.
    std::ranges::stable_sort(entries, {}, &WorldRankingEntry::m_position);
    return entries;
}
