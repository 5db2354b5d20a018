#pragma once
// One request with all that its rule needs.
//
// A Refusal doesn't undo anything, so a rule checks everything before it makes the requested change.
#include "engine/object/Value.h"
#include "server/Refusal.h"

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace Server
{
class AccountStore;
class ChatRooms;
class ReplayFiles;
struct Content;
struct GuildNotice;

struct Call
{
    AccountStore& m_accounts;
    const Content& m_content;
    const ReplayFiles& m_replays;
    const ChatRooms& m_chat;
    std::vector<GuildNotice>& m_notices; ///< announced in the chat once the batch's changes are stored
    std::int64_t m_now;                  ///< seconds since 1970
    std::string m_token;                 ///< as the client sent it; empty without one
    std::string m_device;                ///< the client's id for the device it runs on; may be empty
    std::string m_number;                ///< the number of the batch, without its secret; see Sender
    std::optional<int> m_agreedPremium;  ///< see Sender
    Value m_account;                     ///< the player's: by the token, or by a login or sign-up earlier in the batch; else None
    std::string_view m_name;
    Value m_body;
    std::vector<std::string_view> m_batch; ///< the names of all requests in the batch

    /// A copy of this call for another player.
    Call InTheNameOf(const Value& p_account) const
    {
        Call call = *this;
        call.m_account = p_account;
        return call;
    }
    /// The player's account; refuses the request when nobody is signed in.
    Value Player() const
    {
        if (m_account.IsNone())
            throw Refusal(FailureCode::NotSignedIn, m_token.empty() ? "nobody is signed in" : "the token is unknown");
        return m_account;
    }
    /// Whether the batch contains a request of this name.
    bool ComesWith(std::string_view p_name) const { return std::ranges::find(m_batch, p_name) != m_batch.end(); }
    const std::string& Text(std::string_view p_key) const
    {
        const Value& text = m_body[p_key];
        if (!text.IsText() || text.AsText().empty())
            throw Refusal(FailureCode::BadRequest, "\"" + std::string(p_key) + "\" is missing");
        return text.AsText();
    }
};
} // namespace Server
