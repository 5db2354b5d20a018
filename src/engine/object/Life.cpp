/*
 * Carries components through their callbacks, from Awake to OnDestroy, and keeps the flags that
 * decide which callback is due. A changed active flag is first spread over the tree, and the
 * components collected on the way then go through Wake or Sleep. Wake queues a component for
 * StartNew, which calls Start and enters it in the step lists that Run walks. Destroy marks and
 * queues; RunRemovals later runs the last callbacks, clears the lists and lets go of the memory.
 * DestroyNow runs those callbacks at once but leaves the memory to RunRemovals as well.
 */
#include "engine/object/Life.h"

#include "engine/object/World.h"
#include "engine/platform/Log.h"

#include <algorithm>

void Life::Report(const Component& p_component, const char* p_what, const char* p_error)
{
    Log::Error("{}: {}.{}: {}", p_component.Owner().Path(), p_component.GetType().m_name, p_what, p_error);
}

/// Updates the active flags of the tree, and ends the routines in objects that become inactive. Adds the changed objects' components to
/// p_changed. Returns whether one of these components has an order other than 0.
bool Life::CollectChanged(SceneObject& p_object, bool p_active, Components& p_changed)
{
    const bool active = p_active && p_object._activeSelf && !p_object.IsDestroyed();
    // An unchanged flag ends the descent: the children's flags derive from this one, so a child
    // switched off by itself stays skipped when its parent wakes.
    if (active == p_object._active)
        return false;
    p_object._active = active;
    bool ordered = false;
    for (const auto& component : p_object._components)
    {
        // A routine remembers the epoch it started in. One started at 3 is dead at 4, even if the
        // object is active again before the routine's next turn.
        if (!active)
            ++component->_routineEpoch;
        ordered |= component->_order != 0;
        p_changed.push_back(component);
    }
    for (const auto& child : p_object._children)
        ordered |= CollectChanged(*child, active, p_changed);
    return ordered;
}

void Life::RefreshActive(SceneObject& p_object)
{
    const auto object = Share(p_object);
    RefreshActive({&object, 1});
}

void Life::RefreshActive(std::span<const std::shared_ptr<SceneObject>> p_objects)
{
    Components changed;
    bool ordered = false;
    // A root has no parent to ask, so it counts as active when it belongs to a scene.
    for (const auto& object : p_objects)
        ordered |= CollectChanged(*object, object->_parent ? object->_parent->_active : object->_scene >= 0, changed);
    // Without an order other than 0 the tree order already fits. The stable sort keeps that order
    // among equals, parents before their children.
    if (ordered)
        std::stable_sort(changed.begin(), changed.end(), [](const auto& p_a, const auto& p_b) { return p_a->_order < p_b->_order; });
    // A callback may change the flags again, so the present ones count.
    for (const auto& component : changed)
        if (component->Owner()._active)
            Wake(*component);
        else
            Sleep(*component);
}

void Life::Added(Component& p_component)
{
    // A component added to a destroyed object is destroyed with it. The owner is queued again,
    // once for each such component, because it may have been removed already.
    if (p_component.Owner().IsDestroyed() && !std::exchange(p_component._destroyed, true))
        RemoveLater(p_component.Owner());
    if (p_component.Owner()._active)
        Wake(p_component);
}

void Life::SetEnabled(Component& p_component, bool p_enabled)
{
    if (p_component._enabled == p_enabled)
        return;
    p_component._enabled = p_enabled;
    // Before Awake the stored flag is enough, since Wake reads it later.
    if (!p_component._awake)
        return;
    if (p_enabled)
        Added(p_component);
    else
        Sleep(p_component);
}

// Awake runs once, even for a disabled component; OnEnable runs at each change to running.
void Life::Wake(Component& p_component)
{
    if (p_component.IsDestroyed())
        return;
    if (!p_component._awake)
    {
        p_component._awake = true;
        Guard(p_component, "Awake", [&] { p_component.Awake(); });
    }
    // Tested after Awake, which may have disabled or destroyed the component, or already led to a
    // nested Wake.
    if (p_component._running || !p_component._enabled || !p_component.Owner()._active || p_component.IsDestroyed())
        return;
    // Set before OnEnable, so that a component which disables itself there is found running and
    // gets its OnDisable.
    p_component._running = true;
    if (!p_component._started && !p_component._startQueued)
    {
        // Keeps a component that is switched off and on before StartNew from being queued twice.
        p_component._startQueued = true;
        _toStart.push_back(Share(p_component));
    }
    Guard(p_component, "OnEnable", [&] { p_component.OnEnable(); });
}

// The step lists keep their entry; Run passes over it until the component runs again.
void Life::Sleep(Component& p_component)
{
    if (!p_component._running)
        return;
    p_component._running = false;
    Guard(p_component, "OnDisable", [&] { p_component.OnDisable(); });
}

void Life::StartNew()
{
    if (_toStart.empty())
        return;
    // A Start may create components, which must start before this step, too.
    while (!_toStart.empty())
    {
        Components starting = std::exchange(_toStart, {});
        std::stable_sort(starting.begin(), starting.end(), [](const auto& p_a, const auto& p_b) { return p_a->_order < p_b->_order; });
        for (const auto& component : starting)
        {
            component->_startQueued = false;
            if (!component->IsRunning())
                continue; // Wake queues it again
            // Set before the call, so a Start that throws or switches its component off and on
            // isn't repeated.
            component->_started = true;
            Guard(*component, "Start", [&] { component->Start(); });
            const Type& type = component->GetType();
            // The places must match the values of Step, which Run uses as the index.
            const bool takesPart[] = {type.m_hasFixedUpdate, type.m_hasUpdate, type.m_hasLateUpdate};
            for (int step = 0; step < 3; ++step)
                if (takesPart[step])
                {
                    // Appending order 3 behind 5 clears the flag, while 5 behind 3 keeps it. The
                    // lists are sorted once, after all starts.
                    _sorted = _sorted && (_steps[step].empty() || _steps[step].back()->_order <= component->_order);
                    _steps[step].push_back(component.get());
                }
        }
    }
    if (!_sorted)
        for (auto& step : _steps)
            std::stable_sort(step.begin(), step.end(),
                             [](const Component* p_a, const Component* p_b) { return p_a->_order < p_b->_order; });
    _sorted = true;
}

void Life::Run(Step p_step)
{
    StartNew();
    // Nothing is added to or taken from the lists before the frame's next StartNew or RunRemovals.
    for (Component* component : _steps[static_cast<int>(p_step)])
    {
        if (!component->IsRunning())
            continue;
        switch (p_step)
        {
        case Step::Fixed:
            Guard(*component, "FixedUpdate", [&] { component->FixedUpdate(); });
            break;
        case Step::Update:
            Guard(*component, "Update", [&] { component->Update(); });
            break;
        case Step::Late:
            Guard(*component, "LateUpdate", [&] { component->LateUpdate(); });
            break;
        }
    }
}

// Marks the whole tree before any callback runs, so a Ref to any part of it already reads null in
// the first OnDestroy.
void Life::MarkTree(SceneObject& p_object)
{
    p_object._destroyed = true;
    for (const auto& component : p_object._components)
        component->_destroyed = true;
    for (const auto& child : p_object._children)
        MarkTree(*child);
}

void Life::Destroy(Object& p_object)
{
    if (p_object._destroyed)
        return;
    if (auto* object = dynamic_cast<SceneObject*>(&p_object))
        MarkTree(*object);
    p_object._destroyed = true;
    RemoveLater(p_object);
}

// Doesn't stop at an object already marked: one that waits in _toRemove can still be removed at
// once, and Remove later finds nothing left to do.
void Life::DestroyNow(Object& p_object)
{
    const auto kept = p_object.shared_from_this();
    if (auto* object = dynamic_cast<SceneObject*>(&p_object))
    {
        MarkTree(*object);
        Remove(Share(*object));
    }
    else if (auto* component = dynamic_cast<Component*>(&p_object))
    {
        p_object._destroyed = true;
        Remove(Share(*component));
    }
    p_object._destroyed = true;
}

void Life::RunRemovals()
{
    // Destroy callbacks may destroy more.
    while (!_toRemove.empty())
        for (const auto& object : std::exchange(_toRemove, {}))
        {
            if (auto sceneObject = std::dynamic_pointer_cast<SceneObject>(object))
                Remove(sceneObject);
            else if (auto component = std::dynamic_pointer_cast<Component>(object))
                Remove(component);
        }
    if (_graveyard.empty())
        return;
    // Must come before the graveyard is freed, or Run would meet dangling pointers.
    for (auto& step : _steps)
        std::erase_if(step, [](const Component* p_each) { return p_each->IsDestroyed(); });
    std::erase_if(_toStart, [](const auto& p_each) { return p_each->IsDestroyed(); });
    const auto freed = std::exchange(_graveyard, {});
}

void Life::Remove(const std::shared_ptr<SceneObject>& p_object)
{
    if (!p_object->_parent && p_object->_scene < 0 && p_object->_children.empty() && p_object->_components.empty())
        return; // already removed, and nothing was added since
    p_object->Detach();
    // Remembered to notice a callback that gives the object another parent.
    const SceneObject* const parent = p_object->_parent;
    // Destroy callbacks may add components and children: they are removed, too.
    for (Components ending; CollectEnding(*p_object, ending), !ending.empty(); ending.clear())
        for (const auto& component : ending)
            End(*component);
    if (p_object->_parent != parent)
        p_object->Detach(); // a callback moved it
    p_object->_parent = nullptr;
    p_object->_scene = -1;
    Bury(p_object);
}

void Life::CollectEnding(SceneObject& p_object, Components& p_ending)
{
    p_object._destroyed = true;
    p_object._active = false;
    for (const auto& component : p_object._components)
    {
        component->_destroyed = true;
        // A component that never woke gets no OnDestroy. End clears the flag, so Remove's repeated
        // passes find only what is new and come to an end.
        if (component->_awake)
            p_ending.push_back(component);
    }
    for (const auto& child : p_object._children)
        CollectEnding(*child, p_ending);
}

void Life::End(Component& p_component)
{
    // OnDisable comes before OnDestroy, and only if the component was running.
    Sleep(p_component);
    if (std::exchange(p_component._awake, false))
        Guard(p_component, "OnDestroy", [&] { p_component.OnDestroy(); });
}

void Life::Remove(const std::shared_ptr<Component>& p_component)
{
    SceneObject& owner = p_component->Owner();
    const auto found = std::find(owner._components.begin(), owner._components.end(), p_component);
    if (found == owner._components.end())
        return;
    owner._components.erase(found);
    // The owner's list no longer names the component, so the component holds the owner: Owner()
    // stays valid in the callbacks and afterwards.
    p_component->_ownerKept = Share(owner);
    End(*p_component);
    _graveyard.push_back(p_component);
}

/// Reverses the ownership: components now hold their removed object, so that their Owner() stays valid.
void Life::Bury(const std::shared_ptr<SceneObject>& p_object)
{
    _graveyard.push_back(p_object);
    // The list is emptied first; object and component holding each other would never be freed.
    for (const auto& component : std::exchange(p_object->_components, {}))
    {
        component->_ownerKept = p_object;
        _graveyard.push_back(component);
    }
    for (const auto& child : std::exchange(p_object->_children, {}))
    {
        // The parent may be freed before a child that somebody still holds, so the link is cut.
        child->_parent = nullptr;
        child->_scene = -1;
        Bury(child);
    }
}
