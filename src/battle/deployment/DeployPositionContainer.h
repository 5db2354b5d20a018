#pragma once
// Belongs on a token's object. When the player puts the token down, it moves to where soldiers can stand, and its DeployPosition follows.
#include "battle/deployment/DeployPosition.h"
#include "engine/object/Component.h"

#include <string>

class DeployPositionContainer : public Component
{
public:
    std::shared_ptr<DeployPosition> m_deployPosition; ///< set by the skill; without it nothing moves
    std::string m_specificLayerOnly;                  ///< the only area of the navigation mesh where it may lie; empty: all

    /// Bound to the pointer-up event of the template.
    void SetPosition();

private:
    BOOST_DESCRIBE_CLASS(DeployPositionContainer, (Component), (m_specificLayerOnly, SetPosition), (), ())
};
