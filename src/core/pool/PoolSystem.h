#pragma once
// Reuses objects that appear and disappear often, such as effects.
//
// A pool is found by its template's name, so pooled templates need unique names. Stocked objects are destroyed with their scene; the pool
// creates new ones then. The component itself works like DontDestroy.
#include "core/pool/PoolList.h"
#include "engine/object/Component.h"

#include <map>
#include <string>

class PoolSystem : public Component
{
public:
    void Awake() override;

    /// An active object made from the template, at local position 0 under the pools' root.
    static SceneObject& Spawn(const SceneObject& p_template);
    /// Returns an object that is in use to its pool; destroys any other.
    static void Despawn(SceneObject* p_item);
    /// Makes the pool forget an object that is being destroyed. Destroys the object when it has no pool.
    static void Remove(SceneObject* p_item);
    static PoolList* GetPoolByItem(const SceneObject* p_item);
    static void DespawnAllItems();
    /// Destroys the objects of every pool.
    static void Clear();

    static std::map<std::string, PoolList, std::less<>>& Pools();
    /// The parent of stocked objects, made when it is missing.
    static SceneObject& Root();

private:
    BOOST_DESCRIBE_CLASS(PoolSystem, (Component), (), (), ())
};
