/*
 * Moves objects between two lists, in use and stock, and creates one only when the stock has none
 * left. Both lists hold weak links, so destroyed objects can linger in them and are dropped when
 * met. Activating or disabling an object may run code that calls back into the pool, which is why
 * the order of steps matters here.
 */
#include "core/pool/PoolList.h"

#include "core/pool/PoolSystem.h"
#include "engine/object/World.h"

#include <algorithm>

namespace
{
bool Contains(const std::vector<Ref<SceneObject>>& p_items, const SceneObject* p_item)
{
    return p_item && !p_item->IsDestroyed() && std::find(p_items.begin(), p_items.end(), p_item) != p_items.end();
}
} // namespace

void PoolList::ReplaceLostTemplate(const SceneObject& p_template)
{
    // Only the template changes; both lists stay as they are.
    if (_template->IsDestroyed())
        _template = Share(p_template);
}

SceneObject& PoolList::SpawnItem()
{
    Ref<SceneObject> item;
    // Passes over stocked objects that were destroyed meanwhile.
    while (!item && !_stock.empty())
    {
        item = _stock.back();
        _stock.pop_back();
    }
    if (!item)
    {
        item = Instantiate(*_template);
        // Gives a new object the same inactive state and parent as a stocked one. Stock doesn't
        // add it to the list.
        Stock(*item);
    }
    // Holds the object in memory through the steps below, even if activating it runs code that
    // destroys it.
    const std::shared_ptr<SceneObject> kept = item.Lock();
    _spawned.push_back(item);
    kept->SetActive(true);
    kept->SetName(_template->Name() + "_clone");
    kept->SetLocalPosition({0, 0, 0});
    return *kept;
}

void PoolList::Stock(SceneObject& p_item)
{
    p_item.SetActive(false);
    p_item.SetParent(&PoolSystem::Root(), false);
    p_item.SetName(_template->Name() + "_stock");
}

void PoolList::DespawnItem(SceneObject* p_item)
{
    if (!p_item)
        return;
    if (!IsSpawned(p_item))
    {
        Destroy(p_item);
        return;
    }
    Stock(*p_item);
    // Stock disables the object, and code that runs then may have despawned it already.
    if (std::erase(_spawned, p_item))
        _stock.emplace_back(p_item);
}

bool PoolList::RemoveItem(const SceneObject* p_item)
{
    // By identity, because the object is usually being destroyed.
    const Object* const identity = p_item;
    return p_item && std::erase_if(_spawned, [&](const Ref<SceneObject>& p_each) { return p_each.Identity() == identity; }) > 0;
}

void PoolList::DespawnAllItems()
{
    // Starts from the front each time, because despawning changes the list.
    while (!_spawned.empty())
        if (SceneObject* const item = _spawned.front().Get())
            DespawnItem(item);
        else
            _spawned.erase(_spawned.begin());
}

void PoolList::Clear()
{
    // Each list is emptied before its objects are destroyed, so the loop runs over a separate
    // copy.
    for (std::vector<Ref<SceneObject>>* list : {&_spawned, &_stock})
        for (const Ref<SceneObject>& item : std::exchange(*list, {}))
            Destroy(item.Get());
}

bool PoolList::IsSpawned(const SceneObject* p_item) const
{
    return Contains(_spawned, p_item);
}

bool PoolList::IsManagedObject(const SceneObject* p_item) const
{
    return IsSpawned(p_item) || Contains(_stock, p_item);
}
