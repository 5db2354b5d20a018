#pragma once
// A member of a guild, as the server last described it. Guild::Member is an alias.
#include "engine/object/Value.h"
#include "social/GuildRank.h"

#include <memory>
#include <string>

class GuildMember : public Object
{
public:
    GuildMember(const std::string& p_id, GuildPermissionRank p_rank) : _id(p_id), _permissionRank(p_rank) {}
    /// Null when the dictionary isn't a valid member.
    static std::shared_ptr<GuildMember> ParseMember(const Value& p_dictionary);

    const std::string& ID() const { return _id; } ///< user id
    const std::string& Nick() const { return _nick; }
    int Trophies() const { return _trophies; }
    GuildPermissionRank PermissionRank() const { return _permissionRank; }
    bool Ranked() const { return _ranked; } ///< whether the member has any trophies
    bool IsUser() const;                    ///< whether the member is the player

    GuildPermissionRank PromotedRank() const; ///< the next higher rank, at most Commander
    GuildPermissionRank DemotedRank() const;  ///< the next lower rank, at least Knight
    bool CanBePromoted() const { return _permissionRank < GuildPermissionRank::Commander; }
    bool CanBeDemoted() const { return _permissionRank > GuildPermissionRank::Knight; }
    /// Whether the member's rank allows the change: the highest can't be promoted, the lowest can't be demoted. User::CanManageMember
    /// checks the rest.
    bool CanBeAffectedBy(GuildPermissions p_permissions) const;

private:
    std::string _id;
    std::string _nick;
    int _trophies = 0;
    GuildPermissionRank _permissionRank;
    bool _ranked = false;
};
