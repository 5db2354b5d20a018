#pragma once
// The life cycle of objects and components: when they wake, start, step and end. Other folders use only Guard.
//
// RunRemovals takes destroyed components out of the step lists before their memory is freed, so the lists can hold plain pointers.
#include "engine/object/Component.h"
#include "engine/object/Object.h"
#include "engine/object/SceneObject.h"

#include <memory>
#include <span>
#include <vector>

class Life
{
public:
    enum class Step
    {
        Fixed,
        Update,
        Late
    };

    /// Updates the active flags of the tree and runs the callbacks. Call it after a change of the object's own flag, parent or scene.
    void RefreshActive(SceneObject& p_object);
    /// The same for all roots of a new scene, with the callbacks in the components' order across all of them.
    void RefreshActive(std::span<const std::shared_ptr<SceneObject>> p_objects);
    void Added(Component& p_component);
    void SetEnabled(Component& p_component, bool p_enabled);

    void StartNew();
    void Run(Step p_step);

    void Destroy(Object& p_object);
    void DestroyNow(Object& p_object);
    /// Removes the object at the end of the frame, even if it was removed before and has got new parts since.
    void RemoveLater(Object& p_object) { _toRemove.push_back(p_object.shared_from_this()); }
    /// Removes what was destroyed during the frame: runs the destroy callbacks, then frees what nobody else holds.
    void RunRemovals();

    /// Runs a component's code; an error is logged with the object's path and goes no further.
    template <class Call>
    static void Guard(const Component& p_component, const char* p_what, Call&& p_call)
    {
        try
        {
            p_call();
        }
        catch (const std::exception& error)
        {
            Report(p_component, p_what, error.what());
        }
        catch (...)
        {
            Report(p_component, p_what, "unknown error");
        }
    }

private:
    using Components = std::vector<std::shared_ptr<Component>>;

    static void Report(const Component& p_component, const char* p_what, const char* p_error);
    static bool CollectChanged(SceneObject& p_object, bool p_active, Components& p_changed);
    static void MarkTree(SceneObject& p_object);
    void Wake(Component& p_component);
    void Sleep(Component& p_component);
    static void CollectEnding(SceneObject& p_object, Components& p_ending);
    void End(Component& p_component);
    void Remove(const std::shared_ptr<SceneObject>& p_object);
    void Remove(const std::shared_ptr<Component>& p_component);
    void Bury(const std::shared_ptr<SceneObject>& p_object);

    std::vector<Component*> _steps[3];
    Components _toStart;
    std::vector<std::shared_ptr<Object>> _toRemove;
    std::vector<std::shared_ptr<Object>> _graveyard; ///< removed; freed at the end of the frame at the earliest
    bool _sorted = true;
};
