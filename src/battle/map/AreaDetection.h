#pragma once
// Detects the first unit that comes near in a running battle, but no later ones. Heroes' skills use it.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

class Unit;

class AreaDetection : public Component
{
public:
    float m_radius = 0; ///< metres
    Callbacks m_onTrigger;
    bool m_detectActive = true; ///< attackers
    bool m_detectPassive = false;
    bool m_detectInvisibility = true; ///< also units that are invisible or in no group

    void FixedUpdate() override;
    void SetRadius(float p_radius) { m_radius = p_radius; }

private:
    bool Detects(const Unit& p_unit) const;

    bool _triggered = false;

    BOOST_DESCRIBE_CLASS(AreaDetection, (Component),
                         (m_radius, m_onTrigger, m_detectActive, m_detectPassive, m_detectInvisibility, SetRadius), (), ())
};
