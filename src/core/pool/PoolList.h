#pragma once
// The objects made from one template: those in use and those waiting to be used again. The PoolSystem keeps one per template.
#include "engine/object/SceneObject.h"

#include <memory>
#include <vector>

class PoolList
{
public:
    explicit PoolList(std::shared_ptr<const SceneObject> p_template) : _template(std::move(p_template)) {}

    /// For a template that went with its scene: nothing can be made from it any more.
    void ReplaceLostTemplate(const SceneObject& p_template);
    /// An active object, from the stock when there is one. It stands under the pool's root until it is moved.
    SceneObject& SpawnItem();
    /// Stocks an object that is in use; any other is destroyed.
    void DespawnItem(SceneObject* p_item);
    /// Stops tracking an object that is in use, and leaves it alone. False when it is not in use.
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
    std::vector<Ref<SceneObject>> _stock; ///< the last one is used first; may hold objects that died with their scene
    std::vector<Ref<SceneObject>> _spawned;
};
