#pragma once
// A stack of scenes, each with the parameters it was opened with, or with the state saved when it was left. LoadNextScene calls
// LoadPreviousScene for a scene that is on the stack with the same parameters.
//
// No code uses it yet: the game's own scenes are not on the stack.
#include "engine/object/Value.h"
#include "engine/object/World.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel
{
/// Values by their text keys; may be null.
using SceneState = std::shared_ptr<Dictionary>;

class NavigationManager
{
public:
    static void LoadNextScene(const std::string& p_sceneName, SceneState p_params, SceneState p_currentSceneState = nullptr);
    /// Null when it calls LoadPreviousScene.
    static std::shared_ptr<SceneLoad> LoadNextSceneAsync(const std::string& p_sceneName, SceneState p_params,
                                                         SceneState p_currentSceneState = nullptr);
    static std::shared_ptr<SceneLoad> LoadNextSceneAdditiveAsync(const std::string& p_sceneName, SceneState p_params,
                                                                 SceneState p_currentSceneState, bool p_destroyPreviousLevel);

    static void LoadPreviousScene();
    static void LoadPreviousScene(const std::string& p_sceneName, bool p_removeState);
    /// Drops the entries above p_index and loads the scene. A negative p_index means the last entry of that name; without one, all are
    /// dropped. If the scene is already active, empties the stack and loads kFirstScene instead.
    static void LoadPreviousScene(const std::string& p_sceneName, int p_index, bool p_removeState);
    static bool TestForDuplicateSceneState(const std::string& p_sceneName, const SceneState& p_params);

    static void SetAsRootScene(const std::string& p_sceneName);
    static void RemoveCurrentScene();

    static int GetCurrentScenesCount();
    static std::string CurrentScene();  ///< empty when there is none
    static std::string PreviousScene(); ///< empty when there is none
    static SceneState GetCurrentSceneState();
    static SceneState GetPreviousSceneState();
    static SceneState GetSceneState(const std::string& p_sceneName);

private:
    struct Entry
    {
        std::string m_scene;
        SceneState m_state;
    };
    static void Push(const std::string& p_sceneName, SceneState p_params, SceneState p_currentSceneState);

    static inline std::vector<Entry> _stack; ///< the root first, the current scene last
};
} // namespace Quorvel
