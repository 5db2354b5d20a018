#pragma once
// Opens a replay, and downloads its battle first if necessary, while the screen is covered. If that fails, the screen clears and the player
// stays where they were. Further requests are ignored during a download. A recording that arrives during a sign-in is dropped.
#include "engine/object/Object.h"

#include <memory>

class Replay;
class SceneObject;

class ReplayRequester
{
public:
    static void RequestReplayDetails(const std::shared_ptr<Replay>& p_replay);

private:
    static void LoadReplayDetails(const std::shared_ptr<Replay>& p_replay);
    static void OnReplayDetailsLoaded(const std::shared_ptr<Replay>& p_replay, bool p_success);

    static inline Ref<SceneObject> _loader; ///< set while a download runs
};
