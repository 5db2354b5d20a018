#pragma once
// The unanswered requests to join the player's guild.
#include "social/GuildApply.h"

#include <vector>

class GuildApplyListContainer
{
public:
    using List = std::vector<std::shared_ptr<GuildApply>>;

    static const List& GuildApplyList() { return _guildApplyList; }
    /// Publishes GuildApplyReceivedEvent.
    static void SetGuildApplyList(List p_list);
    /// Accepts or refuses a request. The reply removes it from the list and publishes GuildApplyEvent; a failure only publishes
    /// GuildApplyRequestFailedEvent.
    static void ManageApply(const std::shared_ptr<GuildApply>& p_apply, bool p_accept);

private:
    static void HandleAnswer(const std::shared_ptr<GuildApply>& p_apply, bool p_accept, bool p_success);

    static inline List _guildApplyList;
};
