#pragma once
// Base of a component with one shared instance: class CryptoSystem : public Singleton<CryptoSystem>. Instance() takes the one in a loaded
// scene, or creates one and keeps it across scenes. A component that must come from its scene stores itself in a static instance in Awake
// instead.
#include "engine/object/World.h"

template <class T>
class Singleton : public Component
{
public:
    static T& Instance()
    {
        static Ref<T> instance;
        if (!instance)
            instance = World::Current().FindComponent<T>();
        if (!instance)
        {
            SceneObject& object = SceneObject::Create("(singleton) " + Type::Get(typeid(T)).m_name);
            World::Current().KeepAcrossScenes(object);
            instance = object.AddComponent<T>();
        }
        return *instance;
    }
};
