#pragma once
// Lets a pooled object return to its pool by itself. Call Init after taking it from the pool.
#include "core/pool/ObjectPool.h"

#include <optional>

class ObjectPoolAgent : public Component
{
public:
    /// Marks the agent as handed out; with a delay (scaled seconds) it returns after that time.
    void Init(const std::shared_ptr<ObjectPool<ObjectPoolAgent>>& p_pool, std::optional<float> p_delay = {});
    /// Returns to the pool, once per Init.
    void SetAvailable();

private:
    Ref<ObjectPool<ObjectPoolAgent>> _pool;
    bool _available = true;

    BOOST_DESCRIBE_CLASS(ObjectPoolAgent, (Component), (SetAvailable), (), ())
};
