#include "plan/replay/ReplayRequester.h"

#include "engine/object/World.h"
#include "net/FailureCode.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayDetailsRequester.h"
#include "presentation/camera/CameraFade.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "session/User.h"

namespace
{
constexpr float kFade = 0.2f;
}

void ReplayRequester::RequestReplayDetails(const std::shared_ptr<Replay>& p_replay)
{
    if (!p_replay || _loader)
        return;
    CameraFade::StartFade(FadeMode::Out, true, kFade);
    // A shared replay may take place on a map that this game doesn't have.
    if (p_replay->DataLoaded() || !p_replay->m_map)
        OnReplayDetailsLoaded(p_replay, p_replay->m_map != nullptr);
    else
        LoadReplayDetails(p_replay);
}

void ReplayRequester::LoadReplayDetails(const std::shared_ptr<Replay>& p_replay)
{
    SceneObject& loader = SceneObject::Create("@ReplayDetailsLoader");
    _loader = loader;
    auto& requester = loader.AddComponent<ReplayDetailsRequester>();
    requester.OnDetailsLoaded.emplace_back(&OnReplayDetailsLoaded);
    requester.LoadReplayDetails(p_replay);
}

void ReplayRequester::OnReplayDetailsLoaded(const std::shared_ptr<Replay>& p_replay, bool p_success)
{
    // The session has started over since the request. The replay would replace the login scene, and lead to a camp without a player.
    if (Session::UserCurrent()->LoginState() == LoginStatus::CurrentlyLogin)
        return;
    if (p_success)
        return Session::LoadReplay(p_replay, false);
    CameraFade::StartFade(FadeMode::In, true, kFade);
    Tutorial::DisplayError(FailureCode::TextKey("common"), true);
}
