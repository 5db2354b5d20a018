#pragma once
// Copies a tree of scene objects. Components keep their described fields, order and enabled state; their other members start fresh.
// References inside the tree lead into the copy. No callback runs; the copy is asleep and in no scene.
#include "engine/object/Component.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Type.h"

#include <memory>
#include <vector>

class TreeCopier : private CopyMap
{
public:
    static std::shared_ptr<SceneObject> Copy(const SceneObject& p_original);

private:
    Object* Find(Object* p_original) const override;
    std::shared_ptr<SceneObject> CopyObject(SceneObject& p_original, SceneObject* p_parent);

    std::vector<Component*> _originals;
};
