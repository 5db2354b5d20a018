#pragma once
// The asset "MaterialCollection": materials that several screens share, found by name.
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
    /// Null when there is none of this name.
    static std::shared_ptr<Material> Get(std::string_view p_name);

    BOOST_DESCRIBE_CLASS(MaterialCollection, (DataAsset), (m_sprites), (), ())
};
