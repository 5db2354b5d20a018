#pragma once
// Brings the player into a replay: downloads its battle behind a covered screen, if that has not been done, and opens it. When
// there is none to be had, the screen clears and he stays where he was. One at a time; further requests are ignored meanwhile.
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

    static inline Ref<SceneObject> _loader; ///< while a download runs
};
