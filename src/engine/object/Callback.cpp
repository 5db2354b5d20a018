/*
 * Runs an event from copies of its two lists, so that a call may change the event while it runs.
 * An error in one call is put aside until the others have had their turn.
 */
#include "engine/object/Callback.h"

#include "engine/object/Component.h"

void Callbacks::Run(std::vector<Value> p_arguments) const
{
    const auto authored = m_authored;
    // Held, so that later calls run even if an earlier one closes their window.
    std::vector<std::shared_ptr<Component>> targets;
    // A target that is gone leaves a null entry, which keeps both lists matched by index.
    for (const Callback& callback : authored)
        targets.push_back(callback.m_target.Lock());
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
    for (std::size_t i = 0; i < authored.size(); ++i)
        if (targets[i])
            guarded(
                [&]
                { targets[i]->Call(authored[i].m_operation, authored[i].m_constants.empty() ? p_arguments : authored[i].m_constants); });
    // The guard is tested just before its call, so an earlier call can still silence this one.
    for (const Listener& listener : listeners)
        if (!listener.m_guarded || listener.m_guard)
            guarded(listener.m_call);
    if (error)
        std::rethrow_exception(error);
}
