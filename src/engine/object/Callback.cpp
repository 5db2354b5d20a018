#include "engine/object/Callback.h"

#include "engine/object/Component.h"

void Callbacks::Run(std::vector<Value> p_arguments) const
{
    const auto authored = m_authored;
    const auto listeners = _listeners;
    std::exception_ptr error;
    const auto guarded = [&](const auto& p_call)
    {
        try
        {
            p_call();
        }
        catch (...)
        {
            error = error ? error : std::current_exception();
        }
    };
    for (const Callback& callback : authored)
        if (const auto target = callback.m_target.Lock())
            guarded([&] { target->Call(callback.m_operation, callback.m_constants.empty() ? p_arguments : callback.m_constants); });
    for (const Listener& listener : listeners)
        if (!listener.m_guarded || listener.m_guard)
            guarded(listener.m_call);
    if (error)
        std::rethrow_exception(error);
}
