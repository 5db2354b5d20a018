/*
 * Keeps one pool per template name and passes each call to the right one. Spawn finds the pool by
 * name, while Despawn and Remove have only the object and ask the pools in turn.
 */
#include "core/pool/PoolSystem.h"

#include "engine/object/World.h"

void PoolSystem::Awake()
{
    World::Current().KeepAcrossScenes(Owner());
}

SceneObject& PoolSystem::Spawn(const SceneObject& p_template)
{
    // Creates the pool on the first use of this name; later calls get the existing one.
    PoolList& pool = Pools().try_emplace(p_template.Name(), Share(p_template)).first->second;
    pool.ReplaceLostTemplate(p_template);
    return pool.SpawnItem();
}

void PoolSystem::Despawn(SceneObject* p_item)
{
    if (PoolList* const pool = GetPoolByItem(p_item))
        pool->DespawnItem(p_item);
    else
        Destroy(p_item);
}

void PoolSystem::Remove(SceneObject* p_item)
{
    // An object in stock also ends the search: its link stays there, and SpawnItem skips it once
    // it is destroyed.
    for (auto& [name, pool] : Pools())
        if (pool.RemoveItem(p_item) || pool.IsManagedObject(p_item))
            return;
    Destroy(p_item);
}

PoolList* PoolSystem::GetPoolByItem(const SceneObject* p_item)
{
    for (auto& [name, pool] : Pools())
        if (pool.IsManagedObject(p_item))
            return &pool;
    return nullptr;
}

void PoolSystem::DespawnAllItems()
{
    for (auto& [name, pool] : Pools())
        pool.DespawnAllItems();
}

void PoolSystem::Clear()
{
    for (auto& [name, pool] : Pools())
        pool.Clear();
}

std::map<std::string, PoolList, std::less<>>& PoolSystem::Pools()
{
    static std::map<std::string, PoolList, std::less<>> pools;
    return pools;
}

SceneObject& PoolSystem::Root()
{
    // Becomes empty when the root is destroyed, so the next call makes another.
    static Ref<SceneObject> root;
    if (!root)
        root = SceneObject::Create("Pools");
    return *root;
}
