#pragma once
// Uploads the recordings of the player's attacks, one after the other, while the game goes on. A failed upload is tried again after ten
// seconds; the fifth failure drops the recording. Recordings that still wait when the game ends are lost. Belongs in the first scene.
#include "core/scene/Singleton.h"

#include <deque>
#include <memory>

class ReplayUploadInfo;

class ReplayUploader : public Singleton<ReplayUploader>
{
public:
    static constexpr float CHECK_MANAGE_QUEUE = 1; ///< seconds between two looks at the queue
    static constexpr int RETRY_WAIT_TIME = 10;     ///< seconds
    static constexpr int RETRY_MAX_COUNT = 4;      ///< a recording that has failed more often is dropped

    static void UploadReplay(const std::shared_ptr<ReplayUploadInfo>& p_replay) { Instance().AddReplayToQueue(p_replay); }

    void Awake() override { StartRoutine(RemoveLeftovers()); }
    void OnDestroy() override;
    void AddReplayToQueue(const std::shared_ptr<ReplayUploadInfo>& p_replay);

private:
    /// Deletes the temporary files that a killed game has left.
    static Routine RemoveLeftovers();
    Routine ManageQueue();
    void TryUploadReplay();
    void Upload(const std::shared_ptr<ReplayUploadInfo>& p_replay);
    void Finish(const std::shared_ptr<ReplayUploadInfo>& p_replay, bool p_success);

    std::deque<std::shared_ptr<ReplayUploadInfo>> _queue;
    bool _isSendingReplay = false;

    BOOST_DESCRIBE_CLASS(ReplayUploader, (Component), (), (), ())
};
