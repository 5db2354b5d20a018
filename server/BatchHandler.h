#pragma once
// Answers one batch: finds each entry's rule, runs them in order, and confirms only what is stored.
//
// An entry that is refused answers for itself alone; the others are done. Batches of several connections wait for each
// other here, and so a batch that is sent again while it is still at work gets the answer of the first time, too.
#include "net/FailureCode.h"
#include "server/AccountStore.h"
#include "server/ChatRooms.h"
#include "server/Content.h"
#include "server/GivenAnswers.h"
#include "server/ReplayFiles.h"
#include "server/RequestNames.h"
#include "server/Sender.h"
#include "server/ServerClock.h"

#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Server
{
/// What a test wants to fail: the entry at a position, or the entries of one request.
struct ItemFailure
{
    int m_item = -1;       ///< below 0: the request counts
    std::string m_request; ///< by name
    int m_code = FailureCode::ServerFailed;
    std::string m_error;
};

class BatchHandler
{
public:
    BatchHandler(AccountStore& p_accounts, const RequestNames& p_names, const Content& p_content, const ReplayFiles& p_replays,
                 ChatRooms& p_chat, const ServerClock& p_clock);

    /// The reply, a JSON list with one element for each entry: the one it gave before, where the sender's number is known.
    /// Throws a Refusal of the whole batch; nothing is done then, and a repetition is tried anew.
    std::string Handle(std::string_view p_batch, const Sender& p_sender, const std::optional<ItemFailure>& p_failure = {});

    /// To whom this session belongs, for the chat. Refuses an unknown one.
    Talker FindTalker(const Sender& p_sender);

    /// The names of the requests in a batch; as many as can be read.
    std::vector<std::string> Names(std::string_view p_batch) const;

private:
    std::string CarryOut(const Value& p_requests, const Sender& p_sender, const std::optional<ItemFailure>& p_failure);
    struct Call MakeCall(const Sender& p_sender, std::vector<GuildNotice>& p_notices) const;
    Value Answer(struct Call& p_call) const;

    std::mutex _lock;
    AccountStore& _accounts;
    const RequestNames& _names;
    const Content& _content;
    const ReplayFiles& _replays;
    ChatRooms& _chat;
    const ServerClock& _clock;
    GivenAnswers _given;
};
} // namespace Server
