#pragma once
// A member of a guild, as the server last described it. Guild::Member is the same class.
#include "engine/object/Value.h"
#include "social/GuildRank.h"

#include <memory>
#include <string>

class GuildMember : public Object
{
public:
    GuildMember(const std::string& p_id, GuildPermissionRank p_rank) : _id(p_id), _permissionRank(p_rank) {}
    /// Null when a field of p_dictionary is missing or has a wrong type.
    static std::shared_ptr<GuildMember> ParseMember(const Value& p_dictionary);

    const std::string& ID() const { return _id; } ///< the member's user id
    const std::string& Nick() const { return _nick; }
    int Trophies() const { return _trophies; }
    GuildPermissionRank PermissionRank() const { return _permissionRank; }
    bool Ranked() const { return _ranked; } ///< whether the member takes part in the ranking
    bool IsUser() const;                    ///< whether the member is the player

    GuildPermissionRank PromotedRank() const; ///< the next higher rank, or the highest itself
    GuildPermissionRank DemotedRank() const;  ///< the next lower rank, or the lowest itself
    bool CanBePromoted() const { return _permissionRank < GuildPermissionRank::Commander; }
    bool CanBeDemoted() const { return _permissionRank > GuildPermissionRank::Knight; }
    /// Whether the member's rank can still rise, if p_permissions has Promote, and fall, if it has Demote. User::CanManageMember also
    /// checks the player's own rank.
    bool CanBeAffectedBy(GuildPermissions p_permissions) const;

private:
    std::string _id;
    std::string _nick;
    int _trophies = 0;
    GuildPermissionRank _permissionRank;
    bool _ranked = false;
};
