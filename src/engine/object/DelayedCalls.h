#pragma once
// Calls of described operations by name, later or again and again, in scaled time. They end with their component only.
#include "engine/object/Component.h"

#include <string>
#include <vector>

class DelayedCalls
{
public:
    void Add(Component& p_component, std::string_view p_operation, float p_delay, float p_period, Value p_argument);
    void Cancel(const Component& p_component, std::string_view p_operation); ///< empty: all of them
    void DestroyLater(Object& p_object, float p_delay);
    /// Runs what is due, in the order of the due times.
    void Run();

private:
    struct Call
    {
        Ref<Object> m_target;
        std::string m_operation; ///< empty: the target's destruction
        Value m_argument;
        double m_due = 0;
        double m_period = -1; ///< below 0: once
        std::int64_t m_number = 0;
        bool m_cancelled = false;
    };
    void Execute(const Call& p_call);

    std::vector<std::shared_ptr<Call>> _calls;
    std::int64_t _count = 0;
};
