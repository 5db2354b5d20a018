#include "engine/object/Callback.h"

#include "engine/object/Component.h"

void Callbacks::Run(std::vector<Value> p_arguments) const
{
    const auto authored = m_authored;
    const auto listeners = _listeners;
    for (const Callback& callback : authored)
        if (const auto target = callback.m_target.Lock())
            target->Call(callback.m_operation, callback.m_constants.empty() ? p_arguments : callback.m_constants);
    for (const Listener& listener : listeners)
        if (!listener.m_guarded || listener.m_guard)
            listener.m_call();
}
