#pragma once
// A pool of components of one class. It deactivates and reuses their objects instead of destroying and creating them. ObjectPoolManager
// shares pools by id. Objects that were destroyed with their scene are skipped.
#include "engine/object/World.h"

#include <memory>
#include <vector>

struct ObjectPoolConfig
{
    std::shared_ptr<Component> m_prefab; ///< a component of the template; may be null
    int m_instancesToPreallocate = 0;
    bool m_allocateMoreInstancesIfNeeded = false;
};

/// Base of the pools of all classes.
class ObjectPoolBase : public Object
{
public:
    /// Forgets the instances, and with p_destroyManagedObjects also destroys their objects.
    virtual void Clear(bool p_destroyManagedObjects) = 0;
};

template <class T>
class ObjectPool : public ObjectPoolBase
{
public:
    /// Never grows by itself: only AddNew and Preload fill it.
    explicit ObjectPool(std::shared_ptr<T> p_template) : _config{std::move(p_template)} {}
    explicit ObjectPool(ObjectPoolConfig p_config) : _config(std::move(p_config)) { Preload(_config.m_instancesToPreallocate); }

    /// Starts over with p_config when the old template was destroyed with its scene.
    void ReplaceLostTemplate(const ObjectPoolConfig& p_config)
    {
        if (!_config.m_prefab || !_config.m_prefab->IsDestroyed())
            return;
        Clear(false);
        _config = p_config;
        Preload(_config.m_instancesToPreallocate);
    }

    /// A free instance, with its object activated; null when none is left and the pool can't make one.
    T* Spawn()
    {
        Ref<T> instance;
        while (!instance && !_availableObjects.empty())
        {
            instance = _availableObjects.back();
            _availableObjects.pop_back();
        }
        if (!instance && _config.m_allocateMoreInstancesIfNeeded)
        {
            instance = Make();
            if (instance)
                _allObjects.push_back(instance);
        }
        if (instance)
            instance->Owner().SetActive(true);
        return instance.Get();
    }

    void Despawn(T& p_instance)
    {
        _availableObjects.emplace_back(p_instance);
        p_instance.Owner().SetParent(nullptr, false);
        p_instance.Owner().SetActive(false);
    }

    void AddNew(T& p_instance)
    {
        Despawn(p_instance);
        _allObjects.emplace_back(p_instance);
    }

    void Preload(int p_count)
    {
        for (int i = 0; i < p_count; ++i)
            if (T* const instance = Make())
                AddNew(*instance);
    }

    void Clear(bool p_destroyManagedObjects) override
    {
        if (p_destroyManagedObjects)
            for (const Ref<T>& instance : _allObjects)
                if (instance)
                    Destroy(&instance->Owner());
        _allObjects.clear();
        _availableObjects.clear();
    }

private:
    T* Make() const
    {
        const bool canCopy = _config.m_prefab && !_config.m_prefab->IsDestroyed();
        return canCopy ? Instantiate(_config.m_prefab->Owner()).template GetComponent<T>() : nullptr;
    }

    ObjectPoolConfig _config;
    std::vector<Ref<T>> _availableObjects; ///< the last one is used first
    std::vector<Ref<T>> _allObjects;
};
