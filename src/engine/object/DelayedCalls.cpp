/*
 * Keeps a list of pending calls and destructions, each with a due date in scaled time. Run
 * collects the due ones in a heap and executes them from the earliest on. Cancelling only marks an
 * entry, and Run removes marked entries at its end, so operations can add and cancel calls while
 * Run is working.
 */
#include "engine/object/DelayedCalls.h"

#include "engine/object/Clock.h"
#include "engine/object/Life.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"

#include <algorithm>

namespace
{
constexpr double kTimerHair = 1e-6; // seconds of tolerance for rounding errors
} // namespace

void DelayedCalls::Add(Component& p_component, std::string_view p_operation, float p_delay, float p_period, Value p_argument)
{
    if (p_component.IsDestroyed())
        return;
    // Execute ignores the result of Component::Call, so without this check a wrong name would fail
    // silently.
    if (!p_component.GetType().FindOperation(p_operation))
    {
        Log::Error("{}: {} has no operation \"{}\" to call later", p_component.Owner().Path(), p_component.GetType().m_name, p_operation);
        return;
    }
    _calls.push_back(std::make_shared<Call>(Call{Ref<Object>(&p_component), std::string(p_operation), std::move(p_argument),
                                                 Clock::Current().Time() + p_delay - kTimerHair, p_period, ++_count, false}));
}

void DelayedCalls::Cancel(const Component& p_component, std::string_view p_operation)
{
    // Entries without an operation come from DestroyLater; they are skipped, so that cancelling
    // all calls doesn't save an object from its destruction.
    for (const auto& call : _calls)
        if (call->m_target == &p_component && !call->m_operation.empty() && (p_operation.empty() || call->m_operation == p_operation))
            call->m_cancelled = true;
}

void DelayedCalls::DestroyLater(Object& p_object, float p_delay)
{
    _calls.push_back(
        std::make_shared<Call>(Call{Ref<Object>(&p_object), {}, {}, Clock::Current().Time() + p_delay - kTimerHair, -1, ++_count, false}));
}

void DelayedCalls::Run()
{
    const double now = Clock::Current().Time();
    std::vector<std::shared_ptr<Call>> due;
    // Calls added during this run are not in the heap and wait for the next one, even with a delay
    // of 0.
    for (const auto& call : _calls)
        if (call->m_due <= now)
            due.push_back(call);
    // The standard heap puts its greatest element in front; comparing by "later" brings the
    // earliest there. Equal dates run in the order in which they were added.
    const auto isLater = [](const auto& p_a, const auto& p_b)
    { return p_a->m_due != p_b->m_due ? p_a->m_due > p_b->m_due : p_a->m_number > p_b->m_number; };
    std::make_heap(due.begin(), due.end(), isLater);
    while (!due.empty())
    {
        std::pop_heap(due.begin(), due.end(), isLater);
        const auto call = std::move(due.back());
        due.pop_back();
        // Tested only now, because a call earlier in this run may have cancelled this one or
        // destroyed its target.
        if (call->m_cancelled || !call->m_target)
            continue;
        // With period 0.1, due at 1.0 and now 1.25, the call runs for 1.0, 1.1 and 1.2, then waits
        // for 1.3. With period 0 the new date lies just after now, so it runs once in this run.
        call->m_cancelled = call->m_period < 0;
        // With a short period, a call can be due several times in a long frame.
        call->m_due = call->m_period > 0 ? call->m_due + call->m_period : now + kTimerHair;
        Execute(*call);
        if (!call->m_cancelled && call->m_due <= now)
        {
            due.push_back(call);
            std::push_heap(due.begin(), due.end(), isLater);
        }
    }
    std::erase_if(_calls, [](const auto& p_call) { return p_call->m_cancelled || !p_call->m_target; });
}

void DelayedCalls::Execute(const Call& p_call)
{
    const auto target = p_call.m_target.Lock();
    if (p_call.m_operation.empty())
    {
        Destroy(target.get());
        return;
    }
    // Only Add stores an operation name, and it takes a Component, so the cast holds.
    auto& component = static_cast<Component&>(*target);
    Life::Guard(component, p_call.m_operation.c_str(),
                [&] {
                    // An empty argument is passed as no argument, so that an operation without
                    // parameters is looked for first.
                    component.Call(p_call.m_operation, {&p_call.m_argument, p_call.m_argument.IsNone() ? 0u : 1u});
                });
}
