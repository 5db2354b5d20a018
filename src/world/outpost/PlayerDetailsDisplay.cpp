/*
 * Fills the popup of a player's base, either the user's own or that of another member of the
 * league. SetPlayer decides which it is and chooses the background, title, outposts and button to
 * match. The buttons then lead to the camp or the league, as far as the tutorial allows.
 */
#include "world/outpost/PlayerDetailsDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/World.h"
#include "session/Session.h"
#include "social/League.h"
#include "social/league/LeagueEntryDisplay.h"
#include "social/league/OpenLeague.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"

#include <algorithm>

using namespace OptionalParts;
using Quorvel::LanguageManager;

namespace
{
constexpr std::size_t kMostRows = 5;

/// The player's outposts, known even before the league lists the player.
std::vector<std::shared_ptr<Outpost>> OwnOutposts()
{
    std::vector<std::shared_ptr<Outpost>> owned = StagesContainer::Outposts();
    // Erases from a local copy, so StagesContainer keeps its full list.
    std::erase_if(owned, [](const auto& p_outpost) { return p_outpost->Owner() != OutpostOwner::Me; });
    return owned;
}
} // namespace

void OutpostDisplay::SetOutpost(const std::shared_ptr<Outpost>& p_outpost)
{
    Write(m_mapName, "- " + LanguageManager::GetStringForKey(p_outpost->GetMapName()));
}

void PlayerDetailsDisplay::SetPlayer(const std::shared_ptr<LeagueEntry>& p_entry)
{
    // No entry means the user; otherwise the nickname decides. So whenever isUser is false,
    // p_entry isn't null and can be read below.
    const bool isUser = !p_entry || p_entry->m_name == Session::UserCurrent()->NickName();
    Draw(m_background, isUser ? m_backgroundPlayer : m_backgroundOpponent);
    Write(m_title, isUser ? LanguageManager::GetStringForKey("worldmap.base") : p_entry->m_name);

    const auto owned = isUser ? OwnOutposts() : p_entry->OutpostOwned();
    Write(m_mineOwned, LanguageManager::GetStringForKey("outpost.owned", {{"[N]", std::to_string(owned.size())}}));
    // With 8 outposts, the text above says 8 but only 5 rows appear. Rows are added and not
    // cleared, so a second call would append to those of the first.
    for (std::size_t i = 0; m_rootProd && m_cellProd && i < std::min(owned.size(), kMostRows); ++i)
        if (auto* const row = Instantiate(*m_cellProd, m_rootProd.Get()).GetComponent<OutpostDisplay>())
            row->SetOutpost(owned[i]);

    Show(m_openCamp, isUser);
    Show(m_openRanking, !isUser);
    if (m_leagueEntryDisplay)
        m_leagueEntryDisplay->SetLeague(p_entry);
}

void PlayerDetailsDisplay::OpenCamp()
{
    const TutorialState state = Session::UserCurrent()->TutoState();
    // In Step07_BackToCamp, m_disabled can still block the way; once the tutorial is done, it no
    // longer counts.
    if (state == TutorialState::Done || (state == TutorialState::Step07_BackToCamp && !m_disabled))
        Session::LoadUserCamp();
}

void PlayerDetailsDisplay::OpenLeague()
{
    // The leading :: is needed to name the component's class, because OpenLeague alone means this
    // method here.
    if (auto* const league = GetComponent<::OpenLeague>(); league && Session::UserCurrent()->IsTutorialDone())
        league->Open();
}
