#include "core/pool/ObjectPoolAgent.h"

#include "engine/platform/Log.h"

void ObjectPoolAgent::Init(const std::shared_ptr<ObjectPool<ObjectPoolAgent>>& p_pool, std::optional<float> p_delay)
{
    _pool = p_pool;
    _available = false;
    // A return scheduled in an earlier use must not end this one.
    CancelCalls("SetAvailable");
    if (p_delay)
        CallLater("SetAvailable", *p_delay);
}

void ObjectPoolAgent::SetAvailable()
{
    if (_available)
        return;
    _available = true;
    if (_pool)
        _pool->Despawn(*this);
    else
        Log::Error("[ObjectPoolAgent SetAvailable] Agent pool is null, check that Init method is called");
}
