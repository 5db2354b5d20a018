/*
 * Fills one row of the ranking table and opens the profile of the player in it. SetWorldRanking
 * stores the entry, the stripe and whether the row is the user's own; drawing and the click then
 * work from that stored state.
 */
#include "social/ranking/WorldRankingEntryDisplay.h"

#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/profile/UserProfileDisplay.h"

using namespace OptionalParts;

void WorldRankingEntryDisplay::SetWorldRanking(const std::optional<WorldRankingEntry>& p_entry, bool p_isOdd, bool)
{
    _entry = p_entry;
    _isOdd = p_isOdd;
    _isUser = _entry && _entry->m_nick == Session::UserCurrent()->NickName();
    UpdateDisplay();
}

void WorldRankingEntryDisplay::UpdateDisplay()
{
    Write(m_rank, _entry ? std::to_string(_entry->m_position) + "." : "?");
    Write(m_name, _entry ? _entry->m_nick : "");
    Write(m_score, _entry ? Quorvel::Utils::GroupNumberSeparated(_entry->m_trophies) : "???");
    if (!_entry)
    {
        Write(m_production, "???");
        return;
    }
    // The user's own colour goes before the stripes. Among other players, the row with index 1
    // gets m_colorOther2.
    if (m_background)
        m_background->m_color = _isUser ? m_colorUser : _isOdd ? m_colorOther2 : m_colorOther;
    Show(m_productionRoot, false);
    Show(m_profileButton, !_isUser);
}

void WorldRankingEntryDisplay::OnShowProfileClick()
{
    // Without fullscreen, the profile may open inside the screen.
    if (_entry)
        UserProfileDisplay::ShowProfile(_entry->m_id, _entry->m_nick, false, "UIPopupUserProfile");
}
