#pragma once
// Names of the layers in which transparent things are drawn, from back to front. "Default" is always one of them.
#include <string>
#include <string_view>
#include <vector>

namespace SortingLayers
{
/// Replaces all names. A missing "Default" is added at the end.
void Define(std::vector<std::string> p_names);
/// 0 for "Default", negative for layers behind it. An unknown name counts as "Default", with one log line.
int Order(std::string_view p_name);
} // namespace SortingLayers
