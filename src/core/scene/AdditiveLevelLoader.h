#pragma once
// Adds a scene to the present one and, if wanted, removes what was there before. Stands on an object of its own, which
// goes when the work is done. Objects kept across scenes are spared: the game could not go on without them.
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
