#pragma once
// Hides several objects with one call.
#include "engine/object/Component.h"

#include <vector>

class DeactivateObjects : public Component
{
public:
    std::vector<Ref<SceneObject>> m_objects;

    void Deactivate()
    {
        for (const auto& object : std::vector(m_objects)) // a copy, because hiding an object may change the list
            if (object)
                object->SetActive(false);
    }

private:
    BOOST_DESCRIBE_CLASS(DeactivateObjects, (Component), (m_objects, Deactivate), (), ())
};
