/*
 * Passes a component's requests on to the running world: enabling to its Life, routines to its
 * runner, named calls to its DelayedCalls. Call is where a name finally becomes a function of the
 * class.
 */
#include "engine/object/Component.h"

#include "engine/object/DelayedCalls.h"
#include "engine/object/Life.h"
#include "engine/object/RoutineRunner.h"
#include "engine/object/World.h"

void Component::SetEnabled(bool p_enabled)
{
    if (_owner->IsActive())
        World::Current().GetLife().SetEnabled(*this, p_enabled);
    else
        _enabled = p_enabled;
}

RoutineHandle Component::StartRoutine(Routine p_routine)
{
    return World::Exists() ? World::Current().GetRoutines().Start(*this, std::move(p_routine)) : RoutineHandle();
}

void Component::StopAllRoutines()
{
    ++_routineEpoch;
}

void Component::CallLater(std::string_view p_operation, float p_delay, Value p_argument)
{
    World::Current().GetCalls().Add(*this, p_operation, p_delay, -1, std::move(p_argument));
}

void Component::CallRepeatedly(std::string_view p_operation, float p_delay, float p_period)
{
    // A period below 0 would mean a single call, so it is raised to 0, which repeats once per run
    // of the delayed calls.
    World::Current().GetCalls().Add(*this, p_operation, p_delay, p_period < 0 ? 0 : p_period, {});
}

void Component::CancelCalls(std::string_view p_operation)
{
    // Cancel takes an empty name as "all calls", so an empty name must stop here.
    if (!p_operation.empty())
        World::Current().GetCalls().Cancel(*this, p_operation);
}

void Component::CancelAllCalls()
{
    World::Current().GetCalls().Cancel(*this, {});
}

bool Component::Call(std::string_view p_operation, std::span<const Value> p_arguments)
{
    // An overload with the right number of parameters wins. Otherwise any operation of that name
    // is taken; missing arguments then get default values and surplus ones are ignored.
    const Operation* operation = _type->FindOperation(p_operation, static_cast<int>(p_arguments.size()));
    if (!operation)
        operation = _type->FindOperation(p_operation);
    if (!operation)
        return false;
    const auto kept = shared_from_this(); // the operation may destroy this component
    operation->m_call(this, p_arguments);
    return true;
}
