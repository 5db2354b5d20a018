#pragma once
// Reuses the objects of templates that come and go often: effects, the dots of an order's path.
//
// A pool is found by its template's name, so pooled templates need names of their own. Stocked objects die with their
// scene; the pool makes new ones then. The component itself only keeps the object that carries it across scenes.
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
    /// Gives the object back to its pool; one of no pool is destroyed.
    static void Despawn(SceneObject* p_item);
    /// The pool forgets the object, for one that is being destroyed; one of no pool is destroyed.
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
