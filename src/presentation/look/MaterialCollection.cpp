/*
 * Finds a material by name in an asset that is asked for on each call.
 */
#include "presentation/look/MaterialCollection.h"

#include "engine/content/Assets.h"

#include <algorithm>

std::shared_ptr<MaterialCollection> MaterialCollection::Data()
{
    return Assets::Load<MaterialCollection>("MaterialCollection");
}

std::shared_ptr<Material> MaterialCollection::Get(std::string_view p_name)
{
    // Held until the return, because found points into it.
    const auto data = Data();
    const auto found = std::ranges::find(data->m_sprites, p_name, &MaterialCollectionEntry::m_name);
    return found == data->m_sprites.end() ? nullptr : found->m_material;
}
