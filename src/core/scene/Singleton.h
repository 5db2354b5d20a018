#pragma once
// Base of a component that exists exactly once and is there whenever it is asked for: class CryptoSystem : public
// Singleton<CryptoSystem>. One found in a loaded scene is used as it is; otherwise one is made and kept across scenes.
// A component that its scene must bring records itself in a static instance when it wakes instead.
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
