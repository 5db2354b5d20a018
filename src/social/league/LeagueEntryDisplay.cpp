/*
 * Fills one row of a league table from a LeagueEntry. SetLeague stores the entry with its options
 * and draws it through UpdateDisplay, which splits into a path for an entry and one for none. With
 * m_userCurrent the row fetches its entry from the session's league whenever it is enabled or the
 * league updates; other rows redraw the entry they were given. The two button handlers do nothing
 * without an entry.
 */
#include "social/league/LeagueEntryDisplay.h"

#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "engine/ui/widget/Button.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"
#include "social/league/LeagueRank.h"
#include "social/profile/UserProfileDisplay.h"
#include "world/CampaignStage.h"
#include "world/map/WorldMapPopup.h"

using namespace OptionalParts;

void LeagueEntryDisplay::OnEnable()
{
    if (m_userCurrent)
        UpdateUserLeagueEntry();
}

void LeagueEntryDisplay::Start()
{
    NotificationSystem::Subscribe(this);
}

void LeagueEntryDisplay::HandleEvent(const LeagueUpdateEvent&)
{
    if (m_userCurrent)
        UpdateUserLeagueEntry();
    else
        UpdateDisplay();
}

void LeagueEntryDisplay::SetLeague(const std::shared_ptr<LeagueEntry>& p_entry, bool p_specialBackground, bool p_previousRanking,
                                   int p_lockCampaignLevel)
{
    m_leagueEntry = p_entry;
    m_specialBackground = p_specialBackground;
    _previousRanking = p_previousRanking;
    _lockCampaignLevel = p_lockCampaignLevel;
    UpdateDisplay();
}

void LeagueEntryDisplay::UpdateUserLeagueEntry()
{
    const std::shared_ptr<League>& league = Session::LeagueCurrent();
    // Uses the default arguments of SetLeague, so it also clears m_specialBackground and the
    // previous ranking flag and sets the lock level back to -1. Without a league the entry becomes
    // null and the row shows no place.
    SetLeague(league ? league->UserEntry() : nullptr);
}

void LeagueEntryDisplay::UpdateDisplay()
{
    // The early return guards the rest: ShowBackground and ShowRank read m_leagueEntry without a
    // check of their own.
    if (!m_leagueEntry)
    {
        ShowNoPlace();
        return;
    }
    Show(m_scoreContainer, true);
    Show(m_notRankedContainer, false);
    const auto& stage = Session::CampaignCurrent();
    // With a lock level of 5, a stage with ordering 4 disables the button and one with ordering 5
    // enables it. Without a current stage the button is enabled.
    if (m_InfoButton)
        m_InfoButton->m_interactable = !stage || stage->m_ordering >= _lockCampaignLevel;
    ShowBackground();
    ShowRank();
    Write(m_name, m_leagueEntry->m_name);
    Write(m_score, Quorvel::Utils::GroupNumberSeparated(m_leagueEntry->Score()));
    if (_previousRanking && m_scoreIcon && m_trophySprite)
        m_scoreIcon->m_sprite = m_trophySprite;
    if (m_production)
        Show(m_productionRoot, false);
}

void LeagueEntryDisplay::ShowNoPlace() const
{
    Show(m_notRankedContainer, true);
    // The score is hidden only if something replaces it. Without m_notRankedContainer it stays
    // visible, and the texts below get placeholders instead of being emptied.
    if (m_notRankedContainer)
        Show(m_scoreContainer, false);
    Write(m_name, "");
    Write(m_rank, m_notRankedContainer ? "" : "-");
    Write(m_score, m_notRankedContainer ? "" : "0");
    Write(m_production, m_notRankedContainer ? "" : "???");
}

void LeagueEntryDisplay::ShowBackground() const
{
    if (!m_background)
        return;
    const bool isUser = m_leagueEntry->m_name == Session::UserCurrent()->NickName();
    m_background->m_color = isUser ? m_colorUser : m_specialBackground ? m_colorOther2 : m_colorOther;
}

void LeagueEntryDisplay::ShowRank() const
{
    const int rank = m_leagueEntry->Rank();
    Write(m_rank, m_rankOrdinal ? LeagueRank::Ordinal(rank) : LeagueRank::Number(rank));
    // The colour comes from the league of the entry, not from the session's, so a row of another
    // league gets the colour of that league's tier.
    const auto league = m_leagueEntry->League();
    if (m_rank && m_rankColored && league && league->Data())
        m_rank->m_color = league->Data()->Color();
}

void LeagueEntryDisplay::OpenDetails()
{
    constexpr int kOffset = 30;
    if (m_leagueEntry)
        WorldMapPopup::OpenPlayerInfo(Owner(), kOffset, m_leagueEntry);
}

void LeagueEntryDisplay::OpenProfile()
{
    if (m_leagueEntry)
        UserProfileDisplay::ShowProfile(m_leagueEntry->m_id, m_leagueEntry->m_name, _previousRanking, "UIPopupUserProfile");
}
