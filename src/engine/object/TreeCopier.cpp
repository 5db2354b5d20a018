/*
 * Copies a tree in two passes. CopyObject first makes the objects and components and notes each
 * copy in the original's _copy; then the described fields are copied, and Find, asked through
 * CopyMap, turns references with these notes. The notes are cleared at the end.
 */
#include "engine/object/TreeCopier.h"

std::shared_ptr<SceneObject> TreeCopier::Copy(const SceneObject& p_original)
{
    TreeCopier copier;
    auto& original = const_cast<SceneObject&>(p_original); // only the _copy marks change, and only during the copy
    auto copy = copier.CopyObject(original, nullptr);
    // Starts after the whole tree exists, as a field may refer to an object further down.
    for (const Component* component : copier._originals)
    {
        const Type& type = *component->_type;
        for (const Field& field : type.m_fields)
            field.Copy(*component, *component->_copy, copier);
    }
    // A note left behind would lead a later copy's Find to an object of this one.
    for (Component* component : copier._originals)
        component->_copy = nullptr;
    const auto unmark = [](auto& p_self, SceneObject& p_object) -> void
    {
        p_object._copy = nullptr;
        for (const auto& child : p_object._children)
            p_self(p_self, *child);
    };
    unmark(unmark, original);
    return copy;
}

std::shared_ptr<SceneObject> TreeCopier::CopyObject(SceneObject& p_original, SceneObject* p_parent)
{
    auto copy = std::make_shared<SceneObject>();
    p_original._copy = copy.get();
    copy->_name = p_original._name;
    copy->m_tag = p_original.m_tag;
    copy->m_layer = p_original.m_layer;
    copy->_activeSelf = p_original._activeSelf;
    copy->_position = p_original._position;
    copy->_rotation = p_original._rotation;
    copy->_scale = p_original._scale;
    // _world isn't copied, so it has to be built on first use.
    copy->_worldDirty = true;
    copy->_parent = p_parent;
    copy->_components.reserve(p_original._components.size());
    for (const auto& component : p_original._components)
    {
        // Without a copy, references to a destroyed component keep pointing at the original.
        if (component->IsDestroyed())
            continue;
        auto made = std::static_pointer_cast<Component>(component->_type->m_create());
        made->_owner = copy.get();
        made->_type = component->_type;
        made->_order = component->_order;
        made->_enabled = component->_enabled;
        component->_copy = made.get();
        _originals.push_back(component.get());
        copy->_components.push_back(std::move(made));
    }
    copy->_children.reserve(p_original._children.size());
    for (const auto& child : p_original._children)
        if (!child->IsDestroyed())
            copy->_children.push_back(CopyObject(*child, copy.get()));
    return copy;
}

// Null fails both casts and comes back as null.
Object* TreeCopier::Find(Object* p_original) const
{
    if (auto* component = dynamic_cast<Component*>(p_original))
        return component->_copy ? component->_copy : component;
    if (auto* object = dynamic_cast<SceneObject*>(p_original))
        return object->_copy ? object->_copy : object;
    return p_original;
}
