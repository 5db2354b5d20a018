#pragma once
// For the league's lists, which order their rows by sibling index.
#include "engine/object/World.h"

namespace LeagueRow
{
/// Removes a row at once. One that is only destroyed would count until the end of the frame.
inline void Remove(SceneObject& p_row)
{
    p_row.SetActive(false);
    p_row.SetParent(nullptr, false);
    Destroy(&p_row);
}
} // namespace LeagueRow
