#pragma once
// Marks a part of a building's model that only some levels have.
#include "engine/object/Component.h"

class CampNode : public Component
{
public:
    int m_levelAppear = 0;
    int m_levelLast = -1; ///< -1: it stays in all higher levels

    bool HasLevel(int p_level) const { return p_level >= m_levelAppear && (m_levelLast < 0 || p_level <= m_levelLast); }

private:
    BOOST_DESCRIBE_CLASS(CampNode, (Component), (m_levelAppear, m_levelLast), (), ())
};
