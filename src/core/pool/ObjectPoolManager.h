#pragma once
// The pools of components that are shared by a text id, "icetrail_crystals" for instance.
#include "core/pool/ObjectPool.h"

#include <map>
#include <string>
#include <string_view>

class ObjectPoolManager
{
public:
    /// The pool of this id, created if there is none; null when its components have another class.
    template <class T>
    static std::shared_ptr<ObjectPool<T>> CreatePool(std::string_view p_id, const ObjectPoolConfig& p_config)
    {
        if (!Pools().contains(p_id))
            Pools().emplace(p_id, std::make_shared<ObjectPool<T>>(p_config));
        const auto pool = GetObjectPool<T>(p_id);
        if (pool)
            pool->ReplaceLostTemplate(p_config);
        return pool;
    }

    template <class T>
    static std::shared_ptr<ObjectPool<T>> GetObjectPool(std::string_view p_id)
    {
        const auto found = Pools().find(p_id);
        return found == Pools().end() ? nullptr : std::dynamic_pointer_cast<ObjectPool<T>>(found->second);
    }

    template <class T>
    static T* Spawn(std::string_view p_id)
    {
        const auto pool = GetObjectPool<T>(p_id);
        return pool ? pool->Spawn() : nullptr;
    }

    /// Every pool forgets its instances; they stay in the scene.
    static void Clear()
    {
        for (const auto& [id, pool] : Pools())
            pool->Clear(false);
    }
    /// Clears only the pools of class T.
    template <class T>
    static void Clear()
    {
        for (const auto& [id, pool] : Pools())
            if (std::dynamic_pointer_cast<ObjectPool<T>>(pool))
                pool->Clear(false);
    }

private:
    static std::map<std::string, std::shared_ptr<ObjectPoolBase>, std::less<>>& Pools();
};
