#pragma once
// The last step of the tutorial, which a new player enters at once as long as the others don't exist: goes to the camp and
// asks for the player's name there. Its object is kept across scenes and ends with its work.
#include "engine/object/Component.h"

#include <memory>

class PlayerNameStep : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup; ///< template of the popup that creates the account

    void Start() override;

private:
    Routine AskForName();

    BOOST_DESCRIBE_CLASS(PlayerNameStep, (Component), (m_popup), (), ())
};
