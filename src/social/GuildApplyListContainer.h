#pragma once
// The requests to join the player's guild that wait for an answer.
#include "social/GuildApply.h"

#include <vector>

class GuildApplyListContainer
{
public:
    using List = std::vector<std::shared_ptr<GuildApply>>;

    static const List& GuildApplyList() { return _guildApplyList; }
    /// Publishes GuildApplyReceivedEvent.
    static void SetGuildApplyList(List p_list);

private:
    static inline List _guildApplyList;
};
