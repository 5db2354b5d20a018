#pragma once
// The ranks of guild members and their permissions. Class Guild has aliases for both.
#include "core/util/Flags.h"
#include "core/util/Utils.h"

#include <boost/describe/enum.hpp>

enum class GuildPermissions
{
    Kick = 2,
    Promote = 4,
    Demote = 8,
    ManageApplications = 16, ///< see and answer the requests to join
    Settings = 32
};
BOOST_DESCRIBE_ENUM(GuildPermissions, Kick, Promote, Demote, ManageApplications, Settings)
template <>
inline constexpr bool kIsFlags<GuildPermissions> = true;

/// The value of a rank is the sum of its GuildPermissions.
enum class GuildPermissionRank
{
    Knight = 0,
    Lieutnant = 30,
    Commander = 62
};
BOOST_DESCRIBE_ENUM(GuildPermissionRank, Knight, Lieutnant, Commander)
template <>
struct EnumDescriptions<GuildPermissionRank>
{
    static constexpr std::initializer_list<std::pair<GuildPermissionRank, std::string_view>> kAll = {
        {GuildPermissionRank::Knight, "knight"},
        {GuildPermissionRank::Lieutnant, "lieutenant"},
        {GuildPermissionRank::Commander, "commander"},
    };
};
