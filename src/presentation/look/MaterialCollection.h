#pragma once
// Materials that code asks for by name, from the one asset "MaterialCollection": those that screens share.
#include "engine/object/Asset.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Material;

struct MaterialCollectionEntry
{
    std::string m_name;
    std::shared_ptr<Material> m_material;

    BOOST_DESCRIBE_CLASS(MaterialCollectionEntry, (), (m_name, m_material), (), ())
};

class MaterialCollection : public DataAsset
{
public:
    std::vector<MaterialCollectionEntry> m_sprites;

    static std::shared_ptr<MaterialCollection> Data();
    /// Null for a name that it lacks.
    static std::shared_ptr<Material> Get(std::string_view p_name);

    BOOST_DESCRIBE_CLASS(MaterialCollection, (DataAsset), (m_sprites), (), ())
};
