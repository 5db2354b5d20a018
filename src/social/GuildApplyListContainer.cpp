#include "social/GuildApplyListContainer.h"

#include "core/event/NotificationSystem.h"
#include "social/GuildEvents.h"

void GuildApplyListContainer::SetGuildApplyList(List p_list)
{
    _guildApplyList = std::move(p_list);
    NotificationSystem::Publish(GuildApplyReceivedEvent());
}
