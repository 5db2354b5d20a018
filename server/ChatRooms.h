#pragma once
// The chat of the game: a room for everybody and one for each guild, with their histories in a file of their own.
//
// The sender is taken from the session, never from the client's data. Several threads may use the chat at once, even during a batch: it has
// its own lock.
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
/// The id of the room for everybody. A guild's room has the guild's id.
inline constexpr char kOpenRoom[] = "everybody";

/// What the chat needs of a player.
struct Talker
{
    std::string m_id;
    std::string m_nick;
    std::string m_guild; ///< id of the player's guild; empty for none
};

/// Tells a guild that a member has joined, left or got another rank.
struct GuildNotice
{
    std::string m_guild;
    ChatMessageType m_type;
    std::string m_target; ///< nick of the member concerned
    std::string m_sender; ///< nick of the member who made the change
    std::string m_rank;   ///< the new rank after a promotion or demotion; else empty
};

class ChatRooms
{
public:
    static constexpr std::size_t kMostMessages = 100; ///< in each room
    static constexpr int kLongestText = 500;          ///< letters
    static constexpr std::size_t kLongestData = 8000; ///< bytes
    static constexpr int kMostAtOnce = 10;            ///< messages that a player sends within kPace
    static constexpr std::int64_t kPace = 10;         ///< seconds

    /// `p_marker` is the data of the server's own messages; players can't send it. A damaged file is set aside, and the chat goes on with
    /// the rooms that can be read. Throws when the file can't be set aside.
    ChatRooms(std::filesystem::path p_file, std::string p_marker, const ReplayFiles& p_replays, const ServerClock& p_clock);

    /// Answers or refuses a client's request. `p_operation` is the last part of its address.
    Value Answer(std::string_view p_operation, const Value& p_data, const Talker& p_talker);
    /// Sends the notices to their guilds. Call it when the changes are stored.
    void Announce(const std::vector<GuildNotice>& p_notices);

    /// Whether a message shares this recording.
    bool Shares(const std::string& p_replay) const { return SharedReplays().contains(p_replay); }
    std::set<std::string> SharedReplays() const;
    /// Forgets the rooms of guilds that have ended.
    void KeepGuilds(const Value& p_guilds);

private:
    Value History(const Value& p_data) const;
    Value Send(const Value& p_data, const Talker& p_talker);
    Value Delete(const Value& p_data, const Talker& p_talker);
    Value News(const Value& p_data, const Talker& p_talker) const;

    /// Notes that the player sends a message. Refuses too many, which would push others' messages out of the room.
    void RefuseHaste(const std::string& p_player);

    Value::List MessagesOf(const std::string& p_room) const; ///< the oldest first
    Value Add(const std::string& p_room, Value p_message);
    Value Show(const std::string& p_room, const Value& p_message) const;
    void Store(const std::string& p_room, Value::List p_messages);
    bool Save() const;

    mutable std::mutex _lock;
    std::filesystem::path _file;
    std::string _marker;
    const ReplayFiles& _replays;
    const ServerClock& _clock;
    Value _rooms;                                              ///< lists of messages, by the room's id
    std::int64_t _newest = 0;                                  ///< highest message number given so far, in all rooms
    std::vector<std::pair<std::int64_t, std::string>> _latest; ///< time and sender of the latest messages
};
} // namespace Server
