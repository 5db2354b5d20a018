#pragma once
// Ends the game, or starts the session over. Belongs to the object of the button that calls Exit.
#include "engine/object/Component.h"

class ExitGame : public Component
{
public:
    bool m_reboot = false;

    void Exit();

private:
    BOOST_DESCRIBE_CLASS(ExitGame, (Component), (m_reboot, Exit), (), ())
};
