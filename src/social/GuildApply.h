#pragma once
// Another player's request to join the player's guild.
#include "engine/object/Object.h"

#include <string>

class Value;

class GuildApply : public Object
{
public:
    /// Null when a field is missing or has a wrong type.
    static std::shared_ptr<GuildApply> ParseApply(const Value& p_dictionary);

    const std::string& ID() const { return _id; } ///< the requester's user id
    const std::string& Nick() const { return _nick; }

private:
    std::string _id;
    std::string _nick;
};
