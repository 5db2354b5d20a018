#pragma once
// The chat of the game: a room for everybody and one for each guild, with their histories in a file of their own.
//
// Who talks comes from the session, never from what the client says. Has its own lock, so threads may use it at once, also while
// a batch is answered; it never waits for a batch itself.
#include "engine/object/Value.h"
#include "server/ReplayFiles.h"
#include "server/ServerClock.h"
#include "social/chat/ChatEvents.h"

#include <filesystem>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Server
{
/// The address of everybody's room. A guild's is the guild's id.
inline constexpr char kOpenRoom[] = "everybody";

/// A player as the chat knows him.
struct Talker
{
    std::string m_id;
    std::string m_nick;
    std::string m_guild; ///< the id; empty for none
};

/// What the members of a guild are told when one of them comes, goes or changes his rank.
struct GuildNotice
{
    std::string m_guild;
    ChatMessageType m_type;
    std::string m_target; ///< the nick of whom it is about
    std::string m_sender; ///< and of who did it
    std::string m_rank;   ///< the new one; empty when it stays
};

class ChatRooms
{
public:
    static constexpr std::size_t kMostMessages = 100; ///< of each room
    static constexpr int kLongestText = 500;          ///< letters
    static constexpr std::size_t kLongestData = 8000; ///< bytes
    static constexpr int kMostAtOnce = 10;            ///< messages that a player sends within kPace
    static constexpr std::int64_t kPace = 10;         ///< seconds

    /// The marker is what a notice carries as its data; no player can send it. Throws when the file is damaged.
    ChatRooms(std::filesystem::path p_file, std::string p_marker, const ReplayFiles& p_replays, const ServerClock& p_clock);

    /// One request of a client, by the last part of its address. Throws a Refusal.
    Value Answer(std::string_view p_operation, const Value& p_data, const Talker& p_talker);
    /// Only once the change is stored.
    void Announce(const std::vector<GuildNotice>& p_notices);

    /// Whether somebody shares this recording.
    bool Shares(const std::string& p_replay) const { return SharedReplays().contains(p_replay); }
    std::set<std::string> SharedReplays() const;
    /// Forgets what was said in guilds that have ended.
    void KeepGuilds(const Value& p_guilds);

private:
    Value History(const Value& p_data) const;
    Value Send(const Value& p_data, const Talker& p_talker);
    Value Delete(const Value& p_data, const Talker& p_talker);
    Value News(const Value& p_data, const Talker& p_talker) const;

    /// Nobody pushes out of a room what others have said there.
    void RefuseHaste(const std::string& p_player);

    Value::List MessagesOf(const std::string& p_room) const; ///< the oldest first
    Value Add(const std::string& p_room, Value p_message);
    Value Show(const std::string& p_room, const Value& p_message) const;
    void Store(const std::string& p_room, Value::List p_messages);

    mutable std::mutex _lock;
    std::filesystem::path _file;
    std::string _marker;
    const ReplayFiles& _replays;
    const ServerClock& _clock;
    Value _rooms;                                              ///< lists of messages, by the room's address
    std::int64_t _newest = 0;                                  ///< the number of the last message of all
    std::vector<std::pair<std::int64_t, std::string>> _latest; ///< when somebody sent one, and who
};
} // namespace Server
