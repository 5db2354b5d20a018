/*
 * Sends the requests to join or leave the shown guild, and sets the buttons to match.
 * UpdateWithGuild decides which buttons fit the guild. The outcome of a join stays in
 * _joinRequestSent and _requestErrorCode, from which JoinError picks its message when the covered
 * button is tapped. While a request runs, the loading display takes the place of the join button.
 */
#include "social/guild/GuildMembershipDisplay.h"

#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/util/Reading.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/World.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "social/Guild.h"
#include "social/GuildEvents.h"
#include "social/guild/GuildUnlock.h"
#include "start/AutoLogout.h"

using OptionalParts::Show;
using Quorvel::LanguageManager;
using Quorvel::RequestManager;

void GuildMembershipDisplay::Start()
{
    if (m_userGuild)
        UpdateWithGuild(Session::UserCurrent()->Guild());
}

void GuildMembershipDisplay::UpdateWithGuild(const std::shared_ptr<Guild>& p_guild)
{
    m_userGuild = false;
    _guild = p_guild;
    // No guild counts as not the player's own, so the close button is shown.
    _isUserGuild = p_guild && p_guild->IsUserGuild();
    Show(m_closeButton, !_isUserGuild);
    Show(m_leaveButton, _isUserGuild);
    OptionalParts::Write(m_joinButtonText, LanguageManager::GetStringForKey(_isUserGuild ? "faction.my.leave.btn" : "faction.join.button"));
    // Covers the button if the player is in a different guild or guilds are locked. A member of
    // guild A sees it covered on the page of B, but not on that of A while guilds are unlocked.
    Show(m_unavailableJoinButton, (!_isUserGuild && Session::UserCurrent()->Guild()) || !GuildUnlock::IsUnlocked());
}

void GuildMembershipDisplay::Join()
{
    if (!_guild)
        return;
    NotificationSystem::Publish(ClanJoinEvent());
    RequestManager::BatchEvent("team_join", Value::Of({{"team_id", _guild->ID()}}),
                               AutoLogout::TellFailure(WhileThere(*this, &GuildMembershipDisplay::HandleJoin)));
    RequestManager::BatchSend();
    ShowLoading(true);
}

void GuildMembershipDisplay::HandleJoin(const Value& p_reply, bool p_success)
{
    ShowLoading(false);
    // A reply without a readable code gets -1.
    const int code = Reading::TryInteger(p_reply, "code").value_or(-1);
    if (!p_success && !FailureCode::IsGuildRefusal(code))
        return;
    _joinRequestSent = true;
    // Kept as text, since JoinError tests for an empty string and passes it on to
    // FailureCode::TextKey.
    if (!p_success)
        _requestErrorCode = std::to_string(code);
    Show(m_unavailableJoinButton, true);
}

void GuildMembershipDisplay::JoinError()
{
    // The order matters: a refusal also sets _joinRequestSent, so its own code must be tested
    // first, or the player would read that the guild was asked before. The last two cases apply
    // when no join was answered: the player is in a guild already, or guilds are locked.
    if (!_requestErrorCode.empty())
        Tutorial::DisplayError(FailureCode::TextKey(_requestErrorCode), true);
    else if (_joinRequestSent)
        Tutorial::DisplayError(FailureCode::TextKey(FailureCode::GuildAskedBefore), true);
    else if (GuildUnlock::IsUnlocked())
        Tutorial::DisplayError("faction.join.infaction", true);
    else
        Tutorial::DisplayError(GuildUnlock::TextWithLeague("unlock.team.jointoaster"), false);
}

void GuildMembershipDisplay::Leave()
{
    PopupInfoDisplay::DisplayConfirmLoss("faction.my.leave.btn", "faction.my.leave.cfrm",
                                         [self = Ref(*this)]
                                         {
                                             // The popup may outlive this component, so the
                                             // reference is tested before use.
                                             if (self)
                                                 self->SendLeave();
                                         });
}

void GuildMembershipDisplay::SendLeave()
{
    NotificationSystem::Publish(ClanQuitEvent());
    // Success and failure both end the loading display here; this answer changes no other button.
    RequestManager::BatchEvent("team_quit", {},
                               AutoLogout::TellFailure(WhileThere(*this, [this](const Value&, bool) { ShowLoading(false); })));
    RequestManager::BatchSend();
    ShowLoading(true);
}

void GuildMembershipDisplay::Close()
{
    // Published before the page is destroyed, so that GuildMenuDisplay shows the page beneath
    // again.
    NotificationSystem::Publish(GuildDisplayCloseEvent());
    Destroy(&Owner());
}

void GuildMembershipDisplay::ShowLoading(bool p_isLoading)
{
    Show(m_joinButton, !p_isLoading);
    Show(m_loadingContainer, p_isLoading);
}
