#include "engine/object/RoutineRunner.h"

#include "engine/object/Clock.h"
#include "engine/object/Life.h"

#include <algorithm>
#include <iterator>

namespace
{
/// Seconds by which a wait may end too early: a rounding error in the summed frame times must not cost it another frame.
constexpr double kHair = 1e-6;
} // namespace

bool RoutineHandle::IsRunning() const
{
    const auto routine = _routine.lock();
    return routine && RoutineRunner::IsAlive(*routine);
}

void RoutineHandle::Stop()
{
    if (const auto routine = _routine.lock())
        routine->m_stopped = true;
}

bool RoutineRunner::IsAlive(const RunningRoutine& p_routine)
{
    const Component* const host = p_routine.m_host.Get();
    return !p_routine.m_stopped && host && host->_routineEpoch == p_routine.m_epoch;
}

RoutineHandle RoutineRunner::Start(Component& p_host, Routine p_routine)
{
    if (p_host.IsDestroyed() || !p_host.Owner().IsActive())
        return {};
    auto running = std::make_shared<RunningRoutine>();
    running->m_routine = std::move(p_routine);
    running->m_host = p_host;
    running->m_epoch = p_host._routineEpoch;
    RoutineHandle handle(running);
    Advance(std::move(running));
    return handle;
}

/// Runs the routine up to its next wait. Adds it to the list for that kind of wait, unless it has ended.
void RoutineRunner::Advance(std::shared_ptr<RunningRoutine> p_routine)
{
    const auto host = p_routine->m_host.Lock(); // the routine may destroy its own host
    const auto handle = p_routine->m_routine._handle;
    Life::Guard(*host, "routine",
                [&]
                {
                    handle.resume();
                    if (handle.promise().m_error)
                        std::rethrow_exception(handle.promise().m_error);
                });
    if (handle.done())
    {
        p_routine->m_stopped = true;
        return;
    }
    if (!IsAlive(*p_routine))
        return;
    const Clock& clock = Clock::Current();
    const Wait& wait = handle.promise().m_wait;
    p_routine->m_frame = clock.FrameCount();
    switch (wait.m_kind)
    {
    case Wait::Kind::Seconds:
        p_routine->m_due = clock.Time() + wait.m_seconds - kHair;
        break;
    case Wait::Kind::RealSeconds:
        p_routine->m_due = clock.UnscaledTime() + wait.m_seconds - kHair;
        break;
    case Wait::Kind::NextFixedStep:
        _fixedStep.push_back(std::move(p_routine));
        return;
    case Wait::Kind::EndOfFrame:
        _endOfFrame.push_back(std::move(p_routine));
        return;
    case Wait::Kind::NextFrame:
    case Wait::Kind::Until:
        break;
    }
    _frame.push_back(std::move(p_routine));
}

bool RoutineRunner::IsDue(RunningRoutine& p_routine)
{
    const Clock& clock = Clock::Current();
    if (p_routine.m_frame >= clock.FrameCount())
        return false;
    Wait& wait = p_routine.m_routine._handle.promise().m_wait;
    switch (wait.m_kind)
    {
    case Wait::Kind::Seconds:
        return clock.Time() >= p_routine.m_due;
    case Wait::Kind::RealSeconds:
        return clock.UnscaledTime() >= p_routine.m_due;
    case Wait::Kind::Until:
    {
        bool due = true; // a condition that throws ends the wait, or each frame would log its error
        Life::Guard(*p_routine.m_host, "routine's condition", [&] { due = wait.m_condition(); });
        return due;
    }
    default:
        return true;
    }
}

void RoutineRunner::Resume(List& p_list, bool (*p_isDue)(RunningRoutine&))
{
    if (p_list.empty())
        return;
    // Routines that begin a wait while this runs come behind those that still wait. The next call is the first that can resume them.
    List waiting = std::exchange(p_list, {});
    std::size_t kept = 0;
    for (auto& routine : waiting)
    {
        if (!IsAlive(*routine))
            continue;
        if (p_isDue && !p_isDue(*routine))
            std::swap(waiting[kept++], routine);
        else if (IsAlive(*routine)) // the condition may have stopped it
            Advance(std::move(routine));
    }
    waiting.resize(kept);
    waiting.insert(waiting.end(), std::make_move_iterator(p_list.begin()), std::make_move_iterator(p_list.end()));
    p_list = std::move(waiting);
}
