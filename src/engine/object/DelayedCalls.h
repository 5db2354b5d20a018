#pragma once
// Calls described operations, once or repeatedly, and destroys objects after a delay in scaled time. Disabling a component doesn't stop its
// calls.
#include "engine/object/Component.h"

#include <string>
#include <vector>

class DelayedCalls
{
public:
    void Add(Component& p_component, std::string_view p_operation, float p_delay, float p_period, Value p_argument);
    void Cancel(const Component& p_component, std::string_view p_operation); ///< all calls of the component when p_operation is empty
    void DestroyLater(Object& p_object, float p_delay);
    /// Runs the calls that are due, in the order of their times.
    void Run();

private:
    struct Call
    {
        Ref<Object> m_target;
        std::string m_operation; ///< empty for DestroyLater
        Value m_argument;
        double m_due = 0;
        double m_period = -1; ///< below 0: only once
        std::int64_t m_number = 0;
        bool m_cancelled = false;
    };
    void Execute(const Call& p_call);

    std::vector<std::shared_ptr<Call>> _calls;
    std::int64_t _count = 0;
};
