/*
 * Starts an additive load and leaves the rest to one of two routines, which share the load through
 * m_AsyncLoadOperation. WaitForLoad only waits. ReplaceLevel decides when the new level may
 * activate, then tells old root objects from new ones by comparing the roots before and after.
 */
#include "core/scene/AdditiveLevelLoader.h"

#include <algorithm>

namespace Quorvel
{
void AdditiveLevelLoader::LoadLevelAdditive(const std::string& p_sceneName)
{
    m_AsyncLoadOperation = World::Current().LoadScene(p_sceneName, LoadMode::Additive);
    // When replacing, activation is held back until ReplaceLevel allows it, so that the old roots
    // can be listed first.
    m_AsyncLoadOperation->m_allowActivation = !m_DestroyPreviousLevel;
    StartRoutine(m_DestroyPreviousLevel ? ReplaceLevel() : WaitForLoad());
}

Routine AdditiveLevelLoader::WaitForLoad()
{
    while (!m_AsyncLoadOperation->IsDone())
        co_await EndOfFrame();
    Destroy(&Owner());
}

Routine AdditiveLevelLoader::ReplaceLevel()
{
    World& world = World::Current();
    const auto load = m_AsyncLoadOperation;
    // IsDone ends the wait too, for a load that finishes without reaching this progress.
    while (load->Progress() < 0.9f && !load->IsDone())
        co_await NextFrame();
    load->m_allowActivation = true;
    // Lists the old objects anew in each frame, until the new level appears.
    std::vector<std::shared_ptr<SceneObject>> previous;
    do
    {
        co_await EndOfFrame();
        previous = world.Roots();
        co_await NextFrame();
    } while (!load->IsDone());

    if (load->HasFailed())
    {
        Destroy(&Owner());
        co_return;
    }
    for (const auto& root : world.Roots())
        if (std::find(previous.begin(), previous.end(), root) == previous.end())
            root->SetName(load->m_scene);
    // A failed load has returned above, so the old level stays when no new one came.
    for (const auto& root : previous)
        if (root->IsActive() && !world.IsKept(*root))
            Destroy(root.get());
}
} // namespace Quorvel
