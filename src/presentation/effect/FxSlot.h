#pragma once
// Finds the named places of a body, its hand or chest for instance, and remembers them: effects, units and bars ask all the
// time. A body is searched from the top; below an object of the right name the search does not go on, and the last one wins.
#include "engine/object/SceneObject.h"
#include "presentation/effect/FxSlotName.h"

class FxSlot
{
public:
    /// The slot's object; null when the body is gone or has no such slot.
    static SceneObject* FindSlot(SceneObject* p_object, FxSlotName p_slotNamed);

    FxSlot(SceneObject& p_object, FxSlotName p_slotNamed);
    void UpdateSlot(SceneObject& p_object);
    /// Writes every match into the last argument.
    static void FindTransformRecursive(SceneObject& p_parent, std::string_view p_name, Ref<SceneObject>& p_slot);

private:
    static std::vector<FxSlot> _slotCollection;

    Ref<SceneObject> _sceneObject;
    FxSlotName _slotName;
    Ref<SceneObject> _transform;
};
