#pragma once
// Answers batches of requests: handles the entries in order, and replies when the changes are stored.
//
// A refused entry doesn't stop the others. Only one batch is handled at a time, so a repeated batch waits until its first copy is done.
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
/// For tests: makes the entry at a position fail, or all entries of one request.
struct ItemFailure
{
    int m_item = -1;       ///< position in the batch; below 0 to use m_request
    std::string m_request; ///< name of the request
    int m_code = FailureCode::ServerFailed;
    std::string m_error;
};

class BatchHandler
{
public:
    BatchHandler(AccountStore& p_accounts, const RequestNames& p_names, const Content& p_content, const ReplayFiles& p_replays,
                 ChatRooms& p_chat, const ServerClock& p_clock);

    /// The reply: a JSON list with one element for each entry. A repeated batch gets the former reply, see GivenAnswers. Throws a Refusal
    /// when the whole batch is refused; then the accounts are unchanged, and a repetition is tried again.
    std::string Handle(std::string_view p_batch, const Sender& p_sender, const std::optional<ItemFailure>& p_failure = {});

    /// The player to whom this session belongs, for the chat. Refuses an unknown session.
    Talker FindTalker(const Sender& p_sender);

    /// The names of the known requests in a batch; empty when it can't be read.
    std::vector<std::string> Names(std::string_view p_batch) const;

private:
    /// `p_requests` are those of the batch.
    std::string CarryOut(const Value& p_requests, std::string_view p_batch, const Sender& p_sender,
                         const std::optional<ItemFailure>& p_failure);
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
