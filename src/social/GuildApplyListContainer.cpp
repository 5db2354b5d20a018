/*
 * Keeps the open requests in one static list and sends the player's answers to them. ManageApply
 * only sends; the list changes when the reply reaches HandleAnswer, and screens learn of the
 * result through the published events.
 */
#include "social/GuildApplyListContainer.h"

#include "core/event/NotificationSystem.h"
#include "net/RequestManager.h"
#include "session/Session.h"
#include "social/Guild.h"
#include "social/GuildEvents.h"
#include "start/AutoLogout.h"

using Quorvel::RequestManager;

void GuildApplyListContainer::SetGuildApplyList(List p_list)
{
    _guildApplyList = std::move(p_list);
    NotificationSystem::Publish(GuildApplyReceivedEvent());
}

void GuildApplyListContainer::ManageApply(const std::shared_ptr<GuildApply>& p_apply, bool p_accept)
{
    const auto& guild = Session::UserCurrent()->Guild();
    if (!p_apply || !guild)
        return;
    // The handler shares ownership of the request, which thus outlives a replacement of the list.
    const RequestHandler answer =
        AutoLogout::TellFailure([p_apply, p_accept](const Value&, bool p_success) { HandleAnswer(p_apply, p_accept, p_success); });
    const Value data = Value::Of({{"user_id", p_apply->ID()}});
    if (p_accept)
    {
        RequestManager::BatchEvent("team_accept", data);
        // The handler hangs on the refresh and not on "team_accept", so HandleAnswer runs with the
        // refresh's result.
        Session::RefreshGuild(guild->ID(), answer, true); // in the same batch: the new member is listed at once
    }
    else
        RequestManager::BatchEvent("team_decline", data, answer);
    RequestManager::BatchSend();
}

void GuildApplyListContainer::HandleAnswer(const std::shared_ptr<GuildApply>& p_apply, bool p_accept, bool p_success)
{
    // The request stays in the list, so it can be answered again.
    if (!p_success)
        return NotificationSystem::Publish(GuildApplyRequestFailedEvent());
    // A new reply may have replaced the list meanwhile.
    std::erase_if(_guildApplyList, [&](const auto& p_each) { return p_each->ID() == p_apply->ID(); });
    NotificationSystem::Publish(GuildApplyEvent{p_apply, p_accept});
}
