#pragma once
// A guild as the server last described it: the player's own or another. Each new reply builds a new object.
#include "core/event/NotificationSystem.h"
#include "social/GuildMember.h"
#include "social/chat/ChatEvents.h"

#include <vector>

class Guild : public Object,
              public Hears<Guild, ChatMessageEvent>
{
public:
    using GuildPermissionRank = ::GuildPermissionRank;
    using GuildPermissions = ::GuildPermissions;
    using Member = GuildMember;

    /// Null when the dictionary isn't a valid guild. Publishes GuildUpdateEvent before IsUserGuild is set, so handlers compare ids. The
    /// player's own guild subscribes to the chat's events.
    static std::shared_ptr<Guild> ParseGuild(const Value& p_dictionary, bool p_userGuild);

    const std::string& ID() const { return _id; }
    const std::string& Name() const { return _name; }
    int Banner() const { return _banner; } ///< index of the picture, from 0
    int Symbol() const { return _symbol; }
    int Position() const { return _position; } ///< rank in the guild ranking; 0 when unknown
    int Trophies() const { return _trophies; }
    const std::string& Message() const { return _message; }
    const std::string& ChatChannelURL() const { return _chatChannelURL; }            ///< empty when the guild has no chat
    int Size() const { return _size; }                                               ///< number of members, even if Members() is empty
    const std::string& FilterLeagueNameKey() const { return _filterLeagueNameKey; }  ///< required league; empty and the two lowest mean any
    const std::vector<std::shared_ptr<Member>>& Members() const { return _members; } ///< sorted by trophies, highest first
    bool IsUserGuild() const { return _isUserGuild; }
    /// Whether the chat has announced a change of members or ranks since this object was built.
    bool NeedMemberUpdate() const { return _needMemberUpdate; }

    /// The rank's name in the player's language. An unknown text counts as the lowest rank.
    static std::string GetPermissionRankLocalized(GuildPermissionRank p_rank);
    static std::string GetPermissionRankLocalized(const std::string& p_rankString);

    void HandleEvent(const ChatMessageEvent& p_event);

private:
    void Read(const Value& p_dictionary);

    std::string _id;
    std::string _name;
    int _banner = 0;
    int _symbol = 0;
    int _position = 0;
    int _trophies = 0;
    std::string _message;
    std::string _chatChannelURL;
    int _size = 0;
    std::string _filterLeagueNameKey;
    std::vector<std::shared_ptr<Member>> _members;
    bool _isUserGuild = false;
    bool _needMemberUpdate = false;
};
