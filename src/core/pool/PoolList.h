#pragma once
// The objects made from one template: those in use and those waiting to be used again. The PoolSystem keeps one per template.
#include "engine/object/SceneObject.h"

#include <memory>
#include <vector>

class PoolList
{
public:
    explicit PoolList(std::shared_ptr<const SceneObject> p_template) : _template(std::move(p_template)) {}

    /// Takes p_template when the old template was destroyed with its scene.
    void ReplaceLostTemplate(const SceneObject& p_template);
    /// An active object, from the stock when there is one. Its parent is the pools' root until it is moved.
    SceneObject& SpawnItem();
    /// Puts an object that is in use into the stock; destroys any other.
    void DespawnItem(SceneObject* p_item);
    /// Stops tracking an object that is in use, without changing it. False when it is not in use.
    bool RemoveItem(const SceneObject* p_item);
    void DespawnAllItems();
    /// Destroys all objects, in use or not.
    void Clear();

    bool IsSpawned(const SceneObject* p_item) const;
    bool IsManagedObject(const SceneObject* p_item) const;
    int InStock() const { return static_cast<int>(_stock.size()); }
    int Spawned() const { return static_cast<int>(_spawned.size()); }

private:
    void Stock(SceneObject& p_item);

    std::shared_ptr<const SceneObject> _template;
    std::vector<Ref<SceneObject>> _stock; ///< the last one is used first; may hold objects that were destroyed with their scene
    std::vector<Ref<SceneObject>> _spawned;
};
