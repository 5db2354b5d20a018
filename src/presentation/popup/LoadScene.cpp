/*
 * Polls PathManager in a routine, frame by frame, then loads the scene at once or after the delay.
 */
#include "presentation/popup/LoadScene.h"

#include "core/storage/PathManager.h"
#include "engine/object/World.h"
#include "presentation/camera/CameraFade.h"

void LoadScene::Start()
{
    StartRoutine(WaitForStorage());
}

Routine LoadScene::WaitForStorage()
{
    CameraFade::StartFade(FadeMode::Out, true, 0);
    co_await EndOfFrame();
    while (!PathManager::IsInitialized())
        co_await NextFrame();
    // CallLater finds Load by its name, so the string must match the method.
    if (m_delay > 0)
        CallLater("Load", m_delay);
    else
        Load();
}

void LoadScene::Load()
{
    World::Current().LoadScene(m_sceneName);
}
