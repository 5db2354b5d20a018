#pragma once
// A call authored in content: "this button calls that operation of that component, with this constant".
// Written as "Panel/Popup.Close" or ["Popup.CloseAfterDelay", 2]; a field of type Callbacks takes a list of them.
#include "engine/object/Object.h"
#include "engine/object/Value.h"

#include <functional>
#include <string>
#include <vector>

class Component;

struct Callback
{
    Ref<Component> m_target;
    std::string m_operation;
    std::vector<Value> m_constants; ///< passed instead of the event's own arguments, unless empty
};

/// The calls that an event runs, a button's click for instance: the authored ones first, then what code added.
class Callbacks
{
public:
    std::vector<Callback> m_authored;

    /// Adds a function. With a guard, it is no longer called once the guard is destroyed.
    void Add(std::function<void()> p_listener) { _listeners.push_back({std::move(p_listener), {}, false}); }
    void Add(Ref<Object> p_guard, std::function<void()> p_listener)
    {
        _listeners.push_back({std::move(p_listener), std::move(p_guard), true});
    }
    void RemoveListeners() { _listeners.clear(); }
    bool IsEmpty() const { return m_authored.empty() && _listeners.empty(); }

    /// Runs the present calls, even if one of them changes the list. Then throws the first error, if any.
    void Run(std::vector<Value> p_arguments = {}) const;

private:
    struct Listener
    {
        std::function<void()> m_call;
        Ref<Object> m_guard;
        bool m_guarded = false;
    };
    std::vector<Listener> _listeners;
};
