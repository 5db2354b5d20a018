#include "plan/replay/ReplayDetailsRequester.h"

#include "core/storage/CryptoSystem.h"
#include "core/storage/GzipUtil.h"
#include "core/util/Reading.h"
#include "engine/object/Json.h"
#include "engine/object/World.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/Log.h"
#include "plan/replay/Replay.h"

#include <algorithm>

void ReplayDetailsRequester::LoadReplayDetails(const std::shared_ptr<Replay>& p_replay)
{
    if (p_replay->m_fileUrl.empty())
        return Finish(p_replay, false);
    StartRoutine(GiveUpLater(p_replay));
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

Routine ReplayDetailsRequester::GiveUpLater(std::shared_ptr<Replay> p_replay)
{
    co_await RealSeconds(kLongestWait);
    Log::Warning("The replay {} didn't arrive in time", p_replay->m_id);
    Finish(p_replay, false);
}

void ReplayDetailsRequester::ReadFile(Replay& p_replay, std::string_view p_file)
{
    constexpr std::size_t kLongestText = 16 << 20; // a battle of five minutes with 130 units has some 4 MB
    const std::string text = Quorvel::GzipUtil::Uncompress(CryptoSystem::DecryptionBytes(p_file), kLongestText);
    // A parsed value takes up to fifty times the memory of its text. The game's own files have more than six characters for each comma or
    // opening bracket.
    constexpr std::size_t kMostMarks = kLongestText / 6;
    const auto marks = std::ranges::count_if(text, [](char p_each) { return p_each == ',' || p_each == '[' || p_each == '{'; });
    if (static_cast<std::size_t>(marks) > kMostMarks)
        throw ReadError("too many values");
    const JsonResult battle = ReadJson(text);
    if (!battle)
        throw ReadError(battle.m_error);
    p_replay.LoadData(battle.m_value);
}

void ReplayDetailsRequester::Finish(const std::shared_ptr<Replay>& p_replay, bool p_success)
{
    // The object goes first, because a handler may request the next replay.
    Destroy(&Owner());
    for (const auto& handler : OnDetailsLoaded)
        handler(p_replay, p_success);
}
