#pragma once
// Sets the described fields of one object from the members of a content file's dictionary.
#include "engine/content/ContentFile.h"
#include "engine/object/Type.h"

#include <initializer_list>

/// Logs members that don't fit. Skips the members named in p_others.
void ReadFields(const ContentFile& p_file, const Value& p_members, const Type& p_type, Object& p_object, Resolver& p_resolver,
                std::initializer_list<std::string_view> p_others);

/// Finds assets, templates and components of templates by name.
class AssetResolver : public Resolver
{
public:
    SceneObject* FindObject(std::string_view) override { return nullptr; }
    std::shared_ptr<Object> FindAsset(const Type& p_type, std::string_view p_name) override;
};
