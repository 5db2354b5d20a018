#pragma once
// A guild as the server last described it.
#include "engine/object/Object.h"
#include "social/GuildRank.h"

#include <string>

class GuildMember : public Object
{
public:
    GuildMember(const std::string& p_id, GuildPermissionRank p_rank) : _id(p_id), _rank(p_rank) {}

    const std::string& ID() const { return _id; }
    GuildPermissionRank PermissionRank() const { return _rank; }
    /// Nobody rises above the highest rank or falls below the lowest.
    bool CanBeAffectedBy(GuildPermissions p_permissions) const
    {
        return !(HasAny(p_permissions, GuildPermissions::Promote) && _rank >= GuildPermissionRank::Commander) &&
               !(HasAny(p_permissions, GuildPermissions::Demote) && _rank <= GuildPermissionRank::Knight);
    }

private:
    std::string _id;
    GuildPermissionRank _rank;
};

class Guild : public Object
{
public:
    using GuildPermissionRank = ::GuildPermissionRank;
    using GuildPermissions = ::GuildPermissions;
    using Member = GuildMember;

    const std::string& ChatChannelURL() const { return _chatChannelURL; } ///< empty: it has no chat

private:
    std::string _chatChannelURL;
};
