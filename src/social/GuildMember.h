#pragma once
// A member of a guild as the server last described him. Known to others as Guild::Member.
#include "engine/object/Value.h"
#include "social/GuildRank.h"

#include <memory>
#include <string>

class GuildMember : public Object
{
public:
    GuildMember(const std::string& p_id, GuildPermissionRank p_rank) : _id(p_id), _permissionRank(p_rank) {}
    /// Null when a member of the object is missing or of a wrong form.
    static std::shared_ptr<GuildMember> ParseMember(const Value& p_dictionary);

    const std::string& ID() const { return _id; } ///< his user id
    const std::string& Nick() const { return _nick; }
    int Trophies() const { return _trophies; }
    GuildPermissionRank PermissionRank() const { return _permissionRank; }
    bool Ranked() const { return _ranked; } ///< takes part in the ranking
    bool IsUser() const;                    ///< the player himself

    GuildPermissionRank PromotedRank() const; ///< the highest stays
    GuildPermissionRank DemotedRank() const;  ///< the lowest stays
    bool CanBePromoted() const { return _permissionRank < GuildPermissionRank::Commander; }
    bool CanBeDemoted() const { return _permissionRank > GuildPermissionRank::Knight; }
    /// As far as it depends on him; User::CanManageMember asks this too.
    bool CanBeAffectedBy(GuildPermissions p_permissions) const;

private:
    std::string _id;
    std::string _nick;
    int _trophies = 0;
    GuildPermissionRank _permissionRank;
    bool _ranked = false;
};
