#pragma once
// Removes its object some time after it appeared.
#include "engine/object/World.h"

class DestroyAfterDelay : public Component
{
public:
    float m_delay = 0; ///< seconds

    void Start() override { Destroy(&Owner(), m_delay); }

private:
    BOOST_DESCRIBE_CLASS(DestroyAfterDelay, (Component), (m_delay), (), ())
};
