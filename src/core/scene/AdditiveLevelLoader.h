#pragma once
// Adds a scene to the present one. With m_DestroyPreviousLevel it then names the new root objects after the scene and removes the active
// objects that were there before, except those kept across scenes. Stands on an object of its own, which it destroys when the work is done.
#include "engine/object/World.h"

#include <string>

namespace Quorvel
{
class AdditiveLevelLoader : public Component
{
public:
    bool m_DestroyPreviousLevel = false;
    std::shared_ptr<SceneLoad> m_AsyncLoadOperation;

    void LoadLevelAdditive(const std::string& p_sceneName);

private:
    Routine WaitForLoad();
    Routine ReplaceLevel();

    BOOST_DESCRIBE_CLASS(AdditiveLevelLoader, (Component), (m_DestroyPreviousLevel), (), ())
};
} // namespace Quorvel
