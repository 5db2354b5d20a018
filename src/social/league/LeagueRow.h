#pragma once
// Rows of the league's lists, which are placed by their position among the children.
#include "engine/object/World.h"

namespace LeagueRow
{
/// It leaves the list at once: a destroyed row would still count until the end of the frame.
inline void Remove(SceneObject& p_row)
{
    p_row.SetActive(false);
    p_row.SetParent(nullptr, false);
    Destroy(&p_row);
}
} // namespace LeagueRow
