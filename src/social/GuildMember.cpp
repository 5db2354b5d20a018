/*
 * Reads a member from a reply and works out which changes of rank are possible. The rules rest on
 * the order Knight, Lieutnant, Commander in GuildPermissionRank.
 */
#include "social/GuildMember.h"

#include "core/util/Reading.h"
#include "net/AuthenticationSystem.h"

std::shared_ptr<GuildMember> GuildMember::ParseMember(const Value& p_dictionary)
try
{
    auto member = std::make_shared<GuildMember>(
        Reading::Text(p_dictionary, "id"),
        Quorvel::Utils::GetEnumValueFromDescription<GuildPermissionRank>(Reading::Text(p_dictionary, "rank")));
    member->_nick = Reading::Text(p_dictionary, "nick");
    member->_trophies = Reading::Integer(p_dictionary, "trophies");
    member->_ranked = Reading::Truth(p_dictionary, "active");
    return member;
}
catch (const ReadError&)
{
    return nullptr;
}

bool GuildMember::IsUser() const
{
    return _id == AuthenticationSystem::UserID();
}

GuildPermissionRank GuildMember::PromotedRank() const
{
    // Whatever isn't a Knight becomes Commander, so a Commander stays one.
    return _permissionRank == GuildPermissionRank::Knight ? GuildPermissionRank::Lieutnant : GuildPermissionRank::Commander;
}

GuildPermissionRank GuildMember::DemotedRank() const
{
    return _permissionRank == GuildPermissionRank::Commander ? GuildPermissionRank::Lieutnant : GuildPermissionRank::Knight;
}

bool GuildMember::CanBeAffectedBy(GuildPermissions p_permissions) const
{
    // Each half counts only if its permission is among those asked for. A Commander fails for
    // Promote but passes for Demote; if both are asked for, only a rank between the two ends
    // passes.
    return (CanBePromoted() || !HasAny(p_permissions, GuildPermissions::Promote)) &&
           (CanBeDemoted() || !HasAny(p_permissions, GuildPermissions::Demote));
}
