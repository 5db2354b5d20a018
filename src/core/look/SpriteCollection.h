#pragma once
// Sprites that code finds by name in the asset "SpriteCollection", such as those of currencies, leagues and banners.
#include "engine/object/Asset.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Sprite;

struct SpriteCollectionEntry
{
    std::string m_name;
    std::shared_ptr<Sprite> m_sprite;

    BOOST_DESCRIBE_CLASS(SpriteCollectionEntry, (), (m_name, m_sprite), (), ())
};

class SpriteCollection : public DataAsset
{
public:
    std::vector<SpriteCollectionEntry> m_sprites;

    static void PreloadData() { Data(); }
    static std::shared_ptr<SpriteCollection> Data();
    /// Null when there is none of this name.
    static std::shared_ptr<Sprite> Get(std::string_view p_name);

private:
    BOOST_DESCRIBE_CLASS(SpriteCollection, (DataAsset), (m_sprites), (), ())
};
