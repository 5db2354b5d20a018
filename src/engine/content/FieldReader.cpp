/*
 * Sets an object's fields from JSON members and finds the assets that their values name.
 */
#include "engine/content/FieldReader.h"

#include "engine/content/Assets.h"
#include "engine/object/Component.h"
#include "engine/object/SceneObject.h"

#include <algorithm>
#include <fmt/format.h>

void ReadFields(const ContentFile& p_file, const Value& p_members, const Type& p_type, Object& p_object, Resolver& p_resolver,
                std::initializer_list<std::string_view> p_others)
{
    for (const auto& [name, value] : p_members.Members())
    {
        if (std::find(p_others.begin(), p_others.end(), name) != p_others.end())
            continue;
        const Field* const field = p_type.FindField(name);
        // An empty text means success. A member that fails is logged, and the loop goes on with
        // the others.
        const std::string problem =
            field ? field->Set(p_object, value, &p_resolver) : fmt::format("there is no such field in {}", p_type.m_name);
        if (!problem.empty())
            p_file.Complain(p_members, name, fmt::format("{}.{}: {}", p_type.m_name, name, problem));
    }
}

// A component class is looked up in the template of that name: the first of the root's components
// that is of the class or derives from it, or null. LoadTemplate never returns null, so found
// needs no check.
std::shared_ptr<Object> AssetResolver::FindAsset(const Type& p_type, std::string_view p_name)
{
    if (p_type.m_index != typeid(SceneObject) && !p_type.m_isComponent)
        return Assets::Load(p_type.m_index, p_name);
    const auto found = Assets::LoadTemplate(p_name);
    if (!p_type.m_isComponent)
        return found;
    for (const auto& component : found->Components())
        if (component->GetType().Is(p_type))
            return {found, component.get()}; // keeps the whole template alive
    return nullptr;
}
