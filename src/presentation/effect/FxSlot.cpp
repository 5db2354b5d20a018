/*
 * Keeps one list of slots for all bodies, in which FindSlot adds an entry at the first request and
 * drops those of vanished bodies as it passes them. An entry without a slot object is searched
 * again on each request, which walks through the body's children.
 */
#include "presentation/effect/FxSlot.h"

#include <boost/describe/enum_to_string.hpp>

std::vector<FxSlot> FxSlot::_slotCollection;

SceneObject* FxSlot::FindSlot(SceneObject* p_object, FxSlotName p_slotNamed)
{
    if (!p_object || p_object->IsDestroyed())
        return nullptr;
    // From the newest entry: bodies that appeared last are used most.
    for (std::size_t i = _slotCollection.size(); i-- > 0;)
    {
        FxSlot& slot = _slotCollection[i];
        // Erasing shifts only entries that this backward loop has already passed, so none is
        // skipped.
        if (!slot._sceneObject)
            _slotCollection.erase(_slotCollection.begin() + static_cast<std::ptrdiff_t>(i));
        else if (slot._slotName == p_slotNamed && slot._sceneObject == p_object)
        {
            if (!slot._transform)
                slot.UpdateSlot(*p_object);
            return slot._transform.Get();
        }
    }
    return _slotCollection.emplace_back(*p_object, p_slotNamed)._transform.Get();
}

FxSlot::FxSlot(SceneObject& p_object, FxSlotName p_slotNamed) : _sceneObject(p_object), _slotName(p_slotNamed)
{
    UpdateSlot(p_object);
}

void FxSlot::UpdateSlot(SceneObject& p_object)
{
    // Cleared first, because the search writes only when it finds a match.
    _transform = nullptr;
    FindTransformRecursive(p_object, boost::describe::enum_to_string(_slotName, ""), _transform);
}

void FxSlot::FindTransformRecursive(SceneObject& p_parent, std::string_view p_name, Ref<SceneObject>& p_slot)
{
    if (p_parent.IsDestroyed())
        return;
    if (p_parent.Name() == p_name)
    {
        p_slot = p_parent;
        return;
    }
    for (std::size_t i = 0; i < p_parent.ChildCount(); ++i)
        FindTransformRecursive(p_parent.ChildAt(i), p_name, p_slot);
}
