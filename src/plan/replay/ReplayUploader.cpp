/*
 * Works off a queue of recordings, with a flag that holds further uploads back while one is under
 * way. AddReplayToQueue starts ManageQueue when the new recording is the only one, and that
 * routine takes a look at the front once per interval until the queue is empty. Finish receives
 * both the server's replies and packing errors, and clears the flag so that the next look can send
 * again.
 */
#include "plan/replay/ReplayUploader.h"

#include "core/storage/CryptoSystem.h"
#include "core/storage/PathManager.h"
#include "core/util/Utils.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/Log.h"
#include "plan/replay/ReplayUploadInfo.h"

using Quorvel::Utils::Timestamp;

Routine ReplayUploader::RemoveLeftovers()
{
    while (!PathManager::IsInitialized())
        co_await NextFrame();
    ReplayUploadInfo::DeleteLeftovers();
}

void ReplayUploader::OnDestroy()
{
    for (const std::shared_ptr<ReplayUploadInfo>& replay : _queue)
        replay->DeleteFile();
}

void ReplayUploader::AddReplayToQueue(const std::shared_ptr<ReplayUploadInfo>& p_replay)
{
    _queue.push_back(p_replay);
    if (_queue.size() == 1)
        StartRoutine(ManageQueue());
}

Routine ReplayUploader::ManageQueue()
{
    while (!_queue.empty())
    {
        TryUploadReplay();
        co_await RealSeconds(CHECK_MANAGE_QUEUE);
    }
}

void ReplayUploader::TryUploadReplay()
{
    if (_queue.empty() || _isSendingReplay)
        return;
    const std::shared_ptr<ReplayUploadInfo> replay = _queue.front();
    _queue.pop_front();
    // Counts of 1 to 4 still get another attempt; the fifth failure makes 5 > 4, and the recording
    // is not put back.
    if (replay->m_retryCount > RETRY_MAX_COUNT)
        return replay->DeleteFile();
    // It goes to the end before the upload starts, so one that waits for its retry doesn't block
    // the others, and OnDestroy still finds the file of one being sent.
    _queue.push_back(replay);
    if (replay->m_nextRetry == 0 || Timestamp(true) >= replay->m_nextRetry)
        Upload(replay);
}

void ReplayUploader::Upload(const std::shared_ptr<ReplayUploadInfo>& p_replay)
{
    _isSendingReplay = true;
    try
    {
        HttpClient::Send(this, {"PUT", p_replay->m_uploadURL, {}, CryptoSystem::EncryptionBytes(p_replay->Pack())},
                         [this, p_replay](const HttpReply& p_reply) { Finish(p_replay, p_reply.IsOk()); });
    }
    catch (const std::runtime_error& error)
    {
        Log::Warning("A recording can't be uploaded: {}", error.what());
        Finish(p_replay, false);
    }
}

void ReplayUploader::Finish(const std::shared_ptr<ReplayUploadInfo>& p_replay, bool p_success)
{
    _isSendingReplay = false;
    if (p_success)
    {
        std::erase(_queue, p_replay);
        return p_replay->DeleteFile();
    }
    ++p_replay->m_retryCount;
    p_replay->m_nextRetry = Timestamp(true) + RETRY_WAIT_TIME;
}
