#include "plan/replay/ReplayDetailsRequester.h"

#include "core/storage/CryptoSystem.h"
#include "core/storage/GzipUtil.h"
#include "core/util/Reading.h"
#include "engine/object/Json.h"
#include "engine/object/World.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/Log.h"
#include "plan/replay/Replay.h"

void ReplayDetailsRequester::LoadReplayDetails(const std::shared_ptr<Replay>& p_replay)
{
    if (p_replay->m_fileUrl.empty())
        return Finish(p_replay, false);
    HttpClient::Send(this, {"GET", p_replay->m_fileUrl},
                     [this, p_replay](const HttpReply& p_reply)
                     {
                         bool isRead = false;
                         try
                         {
                             if (p_reply.IsOk())
                             {
                                 ReadFile(*p_replay, p_reply.m_body);
                                 isRead = true;
                             }
                         }
                         catch (const std::runtime_error& error)
                         {
                             Log::Warning("The replay {} can't be read: {}", p_replay->m_id, error.what());
                         }
                         Finish(p_replay, isRead);
                     });
}

void ReplayDetailsRequester::ReadFile(Replay& p_replay, std::string_view p_file)
{
    constexpr std::size_t kLongestText = 16 << 20; // a battle of five minutes with 130 units has some 4 MB
    const JsonResult text = ReadJson(Quorvel::GzipUtil::Uncompress(CryptoSystem::DecryptionBytes(p_file), kLongestText));
    if (!text)
        throw ReadError(text.m_error);
    p_replay.LoadData(text.m_value);
}

void ReplayDetailsRequester::Finish(const std::shared_ptr<Replay>& p_replay, bool p_success)
{
    // First the object: whoever hears of the failure may ask for the next replay.
    Destroy(&Owner());
    for (const auto& handler : OnDetailsLoaded)
        handler(p_replay, p_success);
}
