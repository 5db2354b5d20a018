#pragma once
// Runs started routines up to their next wait, and resumes them in the phase that the wait names.
#include "engine/object/Component.h"
#include "engine/object/Routine.h"

#include <memory>
#include <vector>

/// A started routine. It ends early when its host's _routineEpoch is raised above m_epoch.
struct RunningRoutine
{
    Routine m_routine;
    Ref<Component> m_host;
    unsigned m_epoch = 0;
    double m_due = 0;
    std::int64_t m_frame = 0; ///< frame in which the wait began; ResumeFrame ends it in a later one
    bool m_stopped = false;
};

class RoutineRunner
{
public:
    RoutineHandle Start(Component& p_host, Routine p_routine);
    void ResumeFrame() { Resume(_frame, &RoutineRunner::IsDue); }
    void ResumeFixedStep() { Resume(_fixedStep, nullptr); }
    void ResumeEndOfFrame() { Resume(_endOfFrame, nullptr); }

    static bool IsAlive(const RunningRoutine& p_routine);

private:
    using List = std::vector<std::shared_ptr<RunningRoutine>>;

    void Resume(List& p_list, bool (*p_isDue)(RunningRoutine&));
    static bool IsDue(RunningRoutine& p_routine);
    void Advance(std::shared_ptr<RunningRoutine> p_routine);

    List _frame, _fixedStep, _endOfFrame;
};
