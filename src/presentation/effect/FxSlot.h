#pragma once
// Finds the named slots of a body, for instance its hand, and caches them. The search begins with the body itself and doesn't go on below a
// match. The last match counts.
#include "engine/object/SceneObject.h"
#include "presentation/effect/FxSlotName.h"

class FxSlot
{
public:
    /// The slot's object; null when the body is gone or has no such slot.
    static SceneObject* FindSlot(SceneObject* p_object, FxSlotName p_slotNamed);

    FxSlot(SceneObject& p_object, FxSlotName p_slotNamed);
    void UpdateSlot(SceneObject& p_object);
    /// Writes each match into p_slot, so the last one remains.
    static void FindTransformRecursive(SceneObject& p_parent, std::string_view p_name, Ref<SceneObject>& p_slot);

private:
    static std::vector<FxSlot> _slotCollection;

    Ref<SceneObject> _sceneObject;
    FxSlotName _slotName;
    Ref<SceneObject> _transform;
};
