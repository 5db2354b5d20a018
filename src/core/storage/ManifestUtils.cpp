/*
 * Searches the direct children of a pugixml node for the first that meets a condition, without
 * descending further. The search by attribute compares namespaces rather than prefixes, so it
 * resolves an attribute's prefix through the declarations on the element and its ancestors. An
 * empty parent simply gives an empty node.
 */
#include "core/storage/ManifestUtils.h"

#include <string>

namespace
{
/// The namespace of the prefix at this node: its nearest declaration upwards.
std::string_view NamespaceOf(pugi::xml_node p_node, std::string_view p_prefix)
{
    const std::string declaration = "xmlns:" + std::string(p_prefix);
    // The search starts at the node itself, so an inner declaration hides an outer one for the
    // same prefix. The result points into the document's memory and is valid only as long as that.
    for (; p_node; p_node = p_node.parent())
        if (const auto attribute = p_node.attribute(declaration.c_str()))
            return attribute.value();
    return {};
}

bool HasAttribute(pugi::xml_node p_node, std::string_view p_name, std::string_view p_namespace, std::string_view p_value)
{
    for (const pugi::xml_attribute attribute : p_node.attributes())
    {
        const std::string_view name = attribute.name();
        const auto colon = name.find(':');
        const bool prefixed = colon != std::string_view::npos;
        // For "android:name", the part after the colon is compared with p_name, and "android" is
        // looked up as "xmlns:android". A name without a colon has no namespace, even below a
        // default "xmlns", so it matches only an empty p_namespace. The lookup comes last because
        // it climbs the tree.
        if (name.substr(prefixed ? colon + 1 : 0) == p_name && attribute.value() == p_value &&
            (prefixed ? NamespaceOf(p_node, name.substr(0, colon)) : std::string_view()) == p_namespace)
            return true;
    }
    return false;
}
} // namespace

namespace Quorvel::Utils
{
pugi::xml_node FindChildNode(pugi::xml_node p_parent, std::string_view p_name)
{
    return p_parent.find_child([&](pugi::xml_node p_child) { return p_child.name() == p_name; });
}

pugi::xml_node FindMainActivityNode(pugi::xml_node p_parent)
{
    return p_parent.find_child(
        [](pugi::xml_node p_child)
        {
            // Only the very first child counts: an activity with another element before its
            // intent-filter is passed over.
            return p_child.type() == pugi::node_element && p_child.name() == std::string_view("activity") &&
                   p_child.first_child().name() == std::string_view("intent-filter");
        });
}

pugi::xml_node FindElementWithAndroidName(std::string_view p_name, std::string_view p_androidName, std::string_view p_ns,
                                          std::string_view p_value, pugi::xml_node p_parent)
{
    return p_parent.find_child(
        [&](pugi::xml_node p_child) {
            return p_child.type() == pugi::node_element && p_child.name() == p_name && HasAttribute(p_child, p_androidName, p_ns, p_value);
        });
}
} // namespace Quorvel::Utils
