/*
 * Finds sprites by name in one loaded asset, searching its entries in order.
 */
#include "core/look/SpriteCollection.h"

#include "engine/content/Assets.h"
#include "engine/ui/Sprite.h"

#include <algorithm>

std::shared_ptr<SpriteCollection> SpriteCollection::Data()
{
    return Assets::Load<SpriteCollection>("SpriteCollection");
}

std::shared_ptr<Sprite> SpriteCollection::Get(std::string_view p_name)
{
    const auto data = Data();
    if (!data)
        return nullptr;
    // With duplicate names the first entry wins. An entry whose sprite is empty gives null too,
    // just like an unknown name.
    const auto found =
        std::find_if(data->m_sprites.begin(), data->m_sprites.end(), [&](const auto& p_each) { return p_each.m_name == p_name; });
    return found == data->m_sprites.end() ? nullptr : found->m_sprite;
}
