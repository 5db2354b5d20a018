#pragma once
// The object tree of all loaded scenes and the fields of the selected object, which can be changed while the game runs.
#include "engine/object/Object.h"

class SceneObject;

class ObjectInspector
{
public:
    /// DrawTree and DrawSelected each fill the current debug window.
    void DrawTree();
    void DrawSelected();

private:
    void DrawNode(SceneObject& p_object);

    Ref<SceneObject> _selected;
};
