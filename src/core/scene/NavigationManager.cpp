/*
 * Keeps the scene history in one static vector and starts the scene loads that go with it. Opening
 * a scene first looks for an equal entry: if there is one, the stack is cut back to it, otherwise
 * Push adds a new entry. All ways back end in the LoadPreviousScene overload with an index, which
 * cuts the stack before it loads. Entries always hold a non-null state, and the duplicate test
 * relies on that.
 */
#include "core/scene/NavigationManager.h"

#include "core/scene/AdditiveLevelLoader.h"
#include "core/scene/SceneNames.h"

#include <algorithm>

namespace Quorvel
{
// The state of the scene being left must be stored before the new entry is added, because back()
// means the new scene afterwards. Null parameters become an empty Dictionary, which keeps every
// m_state non-null.
void NavigationManager::Push(const std::string& p_sceneName, SceneState p_params, SceneState p_currentSceneState)
{
    if (p_currentSceneState && !_stack.empty())
        _stack.back().m_state = std::move(p_currentSceneState);
    _stack.push_back({p_sceneName, p_params ? std::move(p_params) : std::make_shared<Dictionary>()});
}

void NavigationManager::LoadNextScene(const std::string& p_sceneName, SceneState p_params, SceneState p_currentSceneState)
{
    LoadNextSceneAsync(p_sceneName, std::move(p_params), std::move(p_currentSceneState));
}

std::shared_ptr<SceneLoad> NavigationManager::LoadNextSceneAsync(const std::string& p_sceneName, SceneState p_params,
                                                                 SceneState p_currentSceneState)
{
    // This must come before Push, which moves the parameters away and would add the very entry
    // that the test then finds.
    if (TestForDuplicateSceneState(p_sceneName, p_params))
        return nullptr;
    Push(p_sceneName, std::move(p_params), std::move(p_currentSceneState));
    return World::Current().LoadScene(p_sceneName);
}

std::shared_ptr<SceneLoad> NavigationManager::LoadNextSceneAdditiveAsync(const std::string& p_sceneName, SceneState p_params,
                                                                         SceneState p_currentSceneState, bool p_destroyPreviousLevel)
{
    // There is no duplicate test on this path, so the same scene with the same parameters can be
    // on the stack twice.
    Push(p_sceneName, std::move(p_params), std::move(p_currentSceneState));
    auto& loader = SceneObject::Create("AdditiveLevelLoader").AddComponent<AdditiveLevelLoader>();
    loader.m_DestroyPreviousLevel = p_destroyPreviousLevel;
    loader.LoadLevelAdditive(p_sceneName);
    return loader.m_AsyncLoadOperation;
}

// Null parameters count as empty. Comparing the sizes first rules out entries with extra keys:
// {a:1} doesn't match a stored {a:1, b:2}. The search starts at the root, so the lowest match
// wins. On a match this also starts the load, so the caller must not load again.
bool NavigationManager::TestForDuplicateSceneState(const std::string& p_sceneName, const SceneState& p_params)
{
    static const Dictionary kNothing;
    const Dictionary& params = p_params ? *p_params : kNothing;
    const auto isSame = [&](const Entry& p_entry)
    {
        return p_entry.m_scene == p_sceneName && p_entry.m_state->Size() == params.Size() &&
               std::all_of(params.begin(), params.end(),
                           [&](const Dictionary::Member& p_member)
                           {
                               const Value* const stored = p_entry.m_state->Find(p_member.first);
                               return stored && *stored == p_member.second;
                           });
    };
    const auto found = std::find_if(_stack.begin(), _stack.end(), isSame);
    if (found == _stack.end())
        return false;
    LoadPreviousScene(p_sceneName, static_cast<int>(found - _stack.begin()), false);
    return true;
}

void NavigationManager::LoadPreviousScene()
{
    if (_stack.size() < 2)
        LoadPreviousScene("MenuScene", true);
    else
        LoadPreviousScene(PreviousScene(), false);
}

void NavigationManager::LoadPreviousScene(const std::string& p_sceneName, bool p_removeState)
{
    LoadPreviousScene(p_sceneName, -1, p_removeState);
}

void NavigationManager::LoadPreviousScene(const std::string& p_sceneName, int p_index, bool p_removeState)
{
    // The copy keeps the name valid whatever happens to the caller's string while the stack is
    // cut.
    const std::string scene = p_sceneName;
    int index = std::max(p_index, -1);
    // Runs only for a negative p_index, and without a break, so that the last match wins: for "A"
    // in [A, B, A, C] the index becomes 0, then 2, and three entries stay. Without a match it
    // stays -1, and none do.
    for (int i = 0; p_index < 0 && i < GetCurrentScenesCount(); ++i)
        if (_stack[static_cast<std::size_t>(i)].m_scene == scene)
            index = i;
    // The minimum keeps resize from growing the stack, which would add entries with a null state:
    // index 5 with 3 entries gives min(3, 6) = 3.
    _stack.resize(std::min(_stack.size(), static_cast<std::size_t>(index + 1)));
    // Sets a new Dictionary instead of clearing the old one, which others may still hold.
    if (p_removeState && !_stack.empty())
        _stack.back().m_state = std::make_shared<Dictionary>();
    if (World::Current().ActiveScene() != scene)
    {
        World::Current().LoadScene(scene);
        return;
    }
    _stack.clear();
    World::Current().LoadScene(kFirstScene);
}

void NavigationManager::SetAsRootScene(const std::string& p_sceneName)
{
    // When the root already has this name, the entries above it stay as well.
    if (!_stack.empty() && _stack.front().m_scene == p_sceneName)
        return;
    _stack.assign(1, {p_sceneName, std::make_shared<Dictionary>()});
}

// Changes only the stack and loads nothing.
void NavigationManager::RemoveCurrentScene()
{
    if (!_stack.empty())
        _stack.pop_back();
}

int NavigationManager::GetCurrentScenesCount()
{
    return static_cast<int>(_stack.size());
}

std::string NavigationManager::CurrentScene()
{
    return _stack.empty() ? std::string() : _stack.back().m_scene;
}

std::string NavigationManager::PreviousScene()
{
    return _stack.size() < 2 ? std::string() : _stack[_stack.size() - 2].m_scene;
}

// The caller shares the Dictionary with the entry, so changes to it show up in the stack.
SceneState NavigationManager::GetCurrentSceneState()
{
    return _stack.empty() ? nullptr : _stack.back().m_state;
}

SceneState NavigationManager::GetPreviousSceneState()
{
    return _stack.size() < 2 ? nullptr : _stack[_stack.size() - 2].m_state;
}

SceneState NavigationManager::GetSceneState(const std::string& p_sceneName)
{
    // Searches from the top, so the most recent entry of that name wins.
    const auto found = std::find_if(_stack.rbegin(), _stack.rend(), [&](const Entry& p_each) { return p_each.m_scene == p_sceneName; });
    return found == _stack.rend() ? nullptr : found->m_state;
}
} // namespace Quorvel
