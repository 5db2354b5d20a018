#pragma once
// The tags that objects of content may carry, so that code can tell them apart: "MainCamera". assets/tags.json lists them with what they
// are for; a tag that isn't there is a mistake in the file that uses it.
#include <string_view>

namespace Tags
{
bool IsKnown(std::string_view p_name);
void Define(std::string_view p_name);
} // namespace Tags
