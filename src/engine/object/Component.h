#pragma once
// A part of a scene object: its behaviour, its picture, its sound.
//
// The life-cycle methods are called by the World in the order in which they stand here. A step that a class doesn't override costs nothing
// per frame. A destroyed component can still be called by code that holds it, but starts no routines or delayed calls.
#include "engine/object/Object.h"
#include "engine/object/Routine.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Type.h"

#include <boost/describe/class.hpp>
#include <string_view>

class Component : public Object
{
public:
    /// Inside the call that creates the component, or when its object first becomes active.
    virtual void Awake() {}
    /// Whenever the component begins to run: enabled, in an active object, and after Awake.
    virtual void OnEnable() {}
    /// Before the first update or fixed step, when the object's creator has already set its fields.
    virtual void Start() {}
    virtual void FixedUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnDisable() {}
    /// At the end of the frame in which the component is destroyed, or inside DestroyNow. Not for a component that never woke.
    virtual void OnDestroy() {}

    bool IsLinkedByValues() const override { return true; }

    /// The scene object that carries this component; valid as long as the component itself.
    SceneObject& Owner() const { return *_owner; }
    const Type& GetType() const { return *_type; }
    const std::string& Name() const { return _owner->Name(); }

    template <class T>
    T* GetComponent() const
    {
        return _owner->GetComponent<T>();
    }

    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool p_enabled);
    /// Enabled, in an active object, awake and not destroyed.
    bool IsRunning() const { return _running && !IsDestroyed(); }

    /// Runs the routine up to its first wait. It ends when this component is destroyed or its object becomes inactive; in an inactive
    /// object it doesn't start.
    RoutineHandle StartRoutine(Routine p_routine);
    void StopAllRoutines();

    /// Calls a described operation after p_delay scaled seconds, even if the component is disabled by then.
    void CallLater(std::string_view p_operation, float p_delay, Value p_argument = {});
    void CallRepeatedly(std::string_view p_operation, float p_delay, float p_period);
    void CancelCalls(std::string_view p_operation);
    void CancelAllCalls();

    /// Calls a described operation by name; false when the class has no such operation.
    bool Call(std::string_view p_operation, std::span<const Value> p_arguments = {});

private:
    friend class SceneObject;
    friend class Life;
    friend class RoutineRunner;
    friend class TreeCopier;
    friend class TemplateBuilder;

    SceneObject* _owner = nullptr;
    std::shared_ptr<SceneObject> _ownerKept; ///< set when the component is removed, so that Owner() stays valid
    const Type* _type = nullptr;
    Component* _copy = nullptr; ///< its copy, only while the tree is copied
    int _order = 0;
    unsigned _routineEpoch = 0; ///< raised to end all routines started so far
    bool _enabled = true;
    bool _awake = false;
    bool _running = false;
    bool _started = false;
    bool _startQueued = false;

    BOOST_DESCRIBE_CLASS(Component, (), ((void(bool))SetEnabled), (), ())
};
