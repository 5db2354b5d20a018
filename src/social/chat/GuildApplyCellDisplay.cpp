/*
 * Runs the buttons of one request to join the guild. Accept and Reject both go through Answer,
 * which swaps the buttons for the loading sign and hands the request to GuildApplyListContainer.
 * They return on a failure or profile event, at the end of an animation, or with another request.
 */
#include "social/chat/GuildApplyCellDisplay.h"

#include "core/widget/OptionalParts.h"
#include "social/GuildApplyListContainer.h"
#include "social/profile/UserProfileDisplay.h"

using OptionalParts::Show;

void GuildApplyCellDisplay::UpdateWithApply(const std::shared_ptr<GuildApply>& p_apply)
{
    if (_apply != p_apply)
        ShowLoading(false); // the buttons were hidden for the previous request
    _apply = p_apply;
    Show(m_guildApplyContent, _apply != nullptr);
}

void GuildApplyCellDisplay::ShowProfile()
{
    if (!_apply)
        return;
    UserProfileDisplay::ShowProfile(_apply->ID(), _apply->Nick(), false, "UIPopupUserProfile");
    ShowLoading(true); // until the profile is closed
}

void GuildApplyCellDisplay::Answer(bool p_accept)
{
    if (!_apply)
        return;
    // Comes before the call, so that a failure event published during it would still bring the
    // buttons back.
    ShowLoading(true);
    GuildApplyListContainer::ManageApply(_apply, p_accept);
}

void GuildApplyCellDisplay::OnAnimationEnded(const std::string& p_animationEvent)
{
    ShowLoading(false);
    // Comes last, because the listener may destroy this cell's object, as GuildApplyListDisplay
    // does when no request is left.
    if (OnAnimationEnd)
        OnAnimationEnd(p_animationEvent);
}

void GuildApplyCellDisplay::ShowLoading(bool p_isLoading) const
{
    for (const auto& button : {m_userProfileButton, m_acceptApplyButton, m_rejectApplyButton})
        Show(button, !p_isLoading);
    Show(m_loadingContainer, p_isLoading);
}
