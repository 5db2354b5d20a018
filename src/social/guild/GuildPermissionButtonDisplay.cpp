/*
 * Runs the popup of actions on one guild member. UpdateWithGuildMember stores the member and must
 * come before the button handlers, which dereference Member. Promote, demote and kick merely open
 * a confirmation and close the popup at once. The request goes out from the confirmation's
 * callback, which holds copies of the id and rank, so it needs neither the popup nor Member by
 * then. SendAction puts the action and a refresh of the guild in one batch, and ShowGuildAgain
 * repairs the display if that batch fails.
 */
#include "social/guild/GuildPermissionButtonDisplay.h"

#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/language/WithoutMarkup.h"
#include "core/widget/OptionalParts.h"
#include "engine/animation/Animator.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasSystem.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "session/Session.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/Guild.h"
#include "social/GuildEvents.h"
#include "social/profile/UserProfileDisplay.h"
#include "start/AutoLogout.h"

#include <algorithm>
#include <functional>

using Quorvel::LanguageManager;
using Quorvel::RequestManager;
using Quorvel::WithoutMarkup;

namespace
{
std::string RankText(GuildPermissionRank p_rank)
{
    return Quorvel::Utils::GetEnumDescription(p_rank);
}

/// A failed batch brings no new guild: shows the known one and requests it again.
void ShowGuildAgain(const Value&, bool p_success)
{
    // Read when the answer comes, not when the request was sent: the player may have no guild by
    // now.
    const std::shared_ptr<Guild> guild = Session::UserCurrent()->Guild();
    if (p_success || !guild)
        return;
    NotificationSystem::Publish(GuildUpdateEvent{guild});
    // With an empty callback, a failure of this request doesn't lead back here, so there is no
    // endless retry.
    Session::RefreshGuild(guild->ID(), {}, false);
}

void SendAction(const std::string& p_request, const Value& p_data)
{
    const std::shared_ptr<Guild> guild = Session::UserCurrent()->Guild();
    if (!guild)
        return;
    // The action is queued ahead of the refresh, so that the guild which comes back already
    // contains the change.
    RequestManager::BatchEvent(p_request, p_data);
    Session::RefreshGuild(guild->ID(), AutoLogout::TellFailure(&ShowGuildAgain), true);
    NotificationSystem::Publish(GuildPermissionButtonEventSent());
    RequestManager::BatchSend();
}

/// Changes the rank once the player has confirmed it. p_action: "promote" or "demote".
template <class TEvent>
void AskForRank(const GuildMember& p_member, GuildPermissionRank p_rank, const std::string& p_action)
{
    // For "promote" the keys are "faction.my.promote.cfrm" for the text and
    // "faction.my.promote.btn" for the button, and the request is "team_promote".
    const std::string key = "faction.my." + p_action;
    const std::string text = LanguageManager::GetStringForKey(
        key + ".cfrm", {{"[USER_NAME]", WithoutMarkup(p_member.Nick())}, {"[FACTION_RANK]", Guild::GetPermissionRankLocalized(p_rank)}});
    PopupInfoDisplay::DisplayConfirm(key + ".btn", text,
                                     [id = p_member.ID(), p_rank, p_action]
                                     {
                                         NotificationSystem::Publish(TEvent{p_rank});
                                         SendAction("team_" + p_action, Value::Of({{"user_id", id}, {"rank", RankText(p_rank)}}));
                                     });
}
} // namespace

void GuildPermissionButtonDisplay::UpdateWithGuildMember(const std::shared_ptr<GuildMember>& p_member)
{
    Member = p_member;
    const User& user = *Session::UserCurrent();
    OptionalParts::Show(m_promoteButton, user.CanManageMember(*p_member, GuildPermissions::Promote));
    OptionalParts::Show(m_demoteButton, user.CanManageMember(*p_member, GuildPermissions::Demote));
    OptionalParts::Show(m_kickButton, user.CanManageMember(*p_member, GuildPermissions::Kick));
}

// The popup is centred on the wanted height and pushed back inside the screen. With a screen of
// 1000 pixels, a popup of 300 and a wanted height of 950, the top would be at 1100, so y becomes
// 850 and the arrow is moved up by the lost 100.
void GuildPermissionButtonDisplay::SetPosition(const glm::vec2& p_position)
{
    auto& rect = *GetComponent<RectTransform>();
    // The buttons that were shown or hidden for this member change the popup's height, which is
    // measured next.
    CanvasSystem::ForceRebuildLayout(rect);
    const float half = rect.ScreenRect().m_size.y / 2;
    const float screen = rect.GetCanvas()->GetComponent<RectTransform>()->ScreenRect().m_size.y;
    float y = p_position.y;
    if (y + half > screen)
        y = screen - half;
    else if (y - half < 0)
        y = half;
    Owner().SetPosition({p_position.x, y, Owner().Position().z});
    if (m_arrowRect)
        PointAt(p_position.y - y);
}

/// Moves the arrow p_height pixels above the popup's centre, but not into a corner.
void GuildPermissionButtonDisplay::PointAt(float p_height)
{
    // In the popup's own units, like Size(), not in screen pixels.
    constexpr float kCorner = 24;
    const auto& rect = *GetComponent<RectTransform>();
    // Pixels per unit. A popup of 200 units that covers 300 pixels has a scale of 1.5, so 100
    // pixels become about 67 units. The limit is 100 - 24 = 76 units.
    const float scale = rect.ScreenRect().m_size.y / rect.Size().y;
    // Below 48 units of height the limit would be negative, and std::clamp needs a lower bound
    // that isn't above the upper one. At 0 the arrow stays in the middle.
    const float most = std::max(rect.Size().y / 2 - kCorner, 0.0f);
    m_arrowRect->SetAnchoredPosition({m_arrowRect->AnchoredPosition().x, std::clamp(p_height / scale, -most, most)});
}

void GuildPermissionButtonDisplay::Open()
{
    Owner().SetActive(true);
    if (m_animator)
        m_animator->Play("Open");
}

// With an animator the popup stays active, and IsOpen true, until the animation calls
// OnCloseAnimationEnd. A popup that is already closed doesn't play the animation.
void GuildPermissionButtonDisplay::Close()
{
    if (!m_animator)
        CloseImmediate();
    else if (IsOpen())
        m_animator->Play("Close");
}

void GuildPermissionButtonDisplay::OnButtonShowProfile()
{
    UserProfileDisplay::ShowProfile(Member->ID(), Member->Nick(), false, "UIPopupUserProfile");
    CloseImmediate();
}

void GuildPermissionButtonDisplay::OnButtonPromote()
{
    // The new rank is worked out now, so the confirmation text and the later request name the same
    // one.
    AskForRank<ClanPromoteEvent>(*Member, Member->PromotedRank(), "promote");
    CloseImmediate();
}

void GuildPermissionButtonDisplay::OnButtonDemote()
{
    AskForRank<ClanDemoteEvent>(*Member, Member->DemotedRank(), "demote");
    CloseImmediate();
}

void GuildPermissionButtonDisplay::OnButtonKick()
{
    const std::string text = LanguageManager::GetStringForKey("faction.my.kick.cfrm", {{"[USER_NAME]", WithoutMarkup(Member->Nick())}});
    PopupInfoDisplay::DisplayConfirmLoss("faction.my.kick.btn", text,
                                         [id = Member->ID()]
                                         {
                                             NotificationSystem::Publish(ClanKickEvent());
                                             SendAction("team_kick", Value::Of({{"user_id", id}}));
                                         });
    CloseImmediate();
}
