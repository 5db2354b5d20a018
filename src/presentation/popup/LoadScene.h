#pragma once
// Shows the loading screen, and loads another scene once the storage folder is known. So the new scene can use it from its first frame.
#include "engine/object/Component.h"

#include <string>

class LoadScene : public Component
{
public:
    std::string m_sceneName;
    float m_delay = 0; ///< seconds of game time before the load; 0 for none

    void Start() override;
    void Load();

private:
    Routine WaitForStorage();

    BOOST_DESCRIBE_CLASS(LoadScene, (Component), (m_sceneName, m_delay, Load), (), ())
};
