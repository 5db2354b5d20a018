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
    /// Takes the requester into the guild, or refuses him. GuildApplyEvent or GuildApplyRequestFailedEvent tells of the answer.
    static void ManageApply(const std::shared_ptr<GuildApply>& p_apply, bool p_accept);

private:
    static void HandleAnswer(const std::shared_ptr<GuildApply>& p_apply, bool p_accept, bool p_success);

    static inline List _guildApplyList;
};
