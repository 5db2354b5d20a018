#pragma once
// What the player sees first of his camp: everything that stands there or that he could build now, whatever the shape of his
// screen. Stands in the scene behind the buildings, because it asks each of them when it starts.
#include "engine/object/Component.h"

class FirstView : public Component
{
public:
    float m_largestZoom = 13; ///< orthographic size; a camp that needs more is shown from its middle
    float m_width = 3.4f;     ///< units from the middle of a building to its sides
    float m_height = 4;       ///< units above it that its signs take
    float m_margin = 0.02f;   ///< of the picture, free at the sides and below
    float m_topBar = 0.21f;   ///< of the picture, below the balances and the guild's button

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(FirstView, (Component), (m_largestZoom, m_width, m_height, m_margin, m_topBar), (), ())
};
