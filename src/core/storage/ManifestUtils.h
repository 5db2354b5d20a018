#pragma once
// Finds elements of the app's manifest document. An empty node means "none". No code uses these functions yet.
#include <pugixml.hpp>
#include <string_view>

namespace Quorvel::Utils
{
/// The first direct child of this name.
pugi::xml_node FindChildNode(pugi::xml_node p_parent, std::string_view p_name);
/// The first direct child "activity" that begins with an "intent-filter".
pugi::xml_node FindMainActivityNode(pugi::xml_node p_parent);
/// The first direct child of this name whose attribute, in the given namespace, has exactly this value.
pugi::xml_node FindElementWithAndroidName(std::string_view p_name, std::string_view p_androidName, std::string_view p_ns,
                                          std::string_view p_value, pugi::xml_node p_parent);
} // namespace Quorvel::Utils
