/*
 * Keeps one record for each registered class and finds it by name or by index. Add stores the
 * record and enters its address in both maps; Find, Get and All hand out these addresses, which
 * stay valid until the process ends.
 */
#include "engine/object/Type.h"

#include "engine/object/FieldCodec.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cxxabi.h>
#include <deque>
#include <map>

namespace
{
/// Never destroyed: other statics may still ask for types while the process ends.
struct Registry
{
    // A deque doesn't move its elements when it grows at the end, so the addresses in the maps
    // stay valid.
    std::deque<Type> m_types;
    std::map<std::string, const Type*, std::less<>> m_byName;
    std::unordered_map<std::type_index, const Type*> m_byIndex;
};
Registry& TheRegistry()
{
    static auto& registry = *new Registry;
    return registry;
}
} // namespace

std::string TypeNameOf(const std::type_info& p_class)
{
    int status = 0;
    char* const readable = abi::__cxa_demangle(p_class.name(), nullptr, nullptr, &status);
    std::string name = status == 0 ? readable : p_class.name();
    // The demangled text comes from malloc. After a failure the pointer is null, which free
    // accepts.
    std::free(readable);
    constexpr std::string_view kUnnamed = "(anonymous namespace)::";
    // Turns "(anonymous namespace)::Door" into "Door", also where the prefix stands inside a
    // longer name.
    for (std::size_t at; (at = name.find(kUnnamed)) != std::string::npos;)
        name.erase(at, kUnnamed.size());
    return name;
}

const Field* Type::FindField(std::string_view p_name) const
{
    const auto found = std::find_if(m_fields.begin(), m_fields.end(), [&](const Field& p_each) { return p_each.m_name == p_name; });
    return found == m_fields.end() ? nullptr : &*found;
}

const Operation* Type::FindOperation(std::string_view p_name, int p_argumentCount) const
{
    // Of several matches the first in the list wins, so the order of m_operations decides.
    const auto found =
        std::find_if(m_operations.begin(), m_operations.end(),
                     [&](const Operation& p_each)
                     { return p_each.m_name == p_name && (p_argumentCount < 0 || p_each.m_parameterCount == p_argumentCount); });
    return found == m_operations.end() ? nullptr : &*found;
}

bool Type::Is(const Type& p_other) const
{
    // Looks only at this class's own list, so m_bases has to name indirect bases too.
    return m_index == p_other.m_index || std::find(m_bases.begin(), m_bases.end(), p_other.m_index) != m_bases.end();
}

const Type* Type::Find(std::string_view p_name)
{
    const auto found = TheRegistry().m_byName.find(p_name);
    return found == TheRegistry().m_byName.end() ? nullptr : found->second;
}

const Type* Type::Find(std::type_index p_index)
{
    const auto found = TheRegistry().m_byIndex.find(p_index);
    return found == TheRegistry().m_byIndex.end() ? nullptr : found->second;
}

const Type& Type::Get(std::type_index p_index)
{
    if (const Type* type = Find(p_index))
        return *type;
    std::fprintf(stderr, "The class %s is not registered: add it to its folder's registration list.\n", p_index.name());
    std::abort();
}

std::vector<const Type*> Type::All()
{
    std::vector<const Type*> all;
    // The map is ordered, so the types come sorted by name.
    for (const auto& [name, type] : TheRegistry().m_byName)
        all.push_back(type);
    return all;
}

const Type& Type::Add(Type p_type)
{
    Registry& registry = TheRegistry();
    // A second registration changes nothing and returns the first record.
    if (const Type* known = Find(p_type.m_index))
        return *known;
    const Type& type = registry.m_types.emplace_back(std::move(p_type));
    registry.m_byIndex[type.m_index] = &type;
    registry.m_byName[type.m_name] = &type;
    return type;
}
