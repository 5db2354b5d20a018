/*
 * Loads a season's ranking from the server and feeds it to a table as its data source. Both public
 * loading methods set the season flag and go through Load, which empties the list, sends the
 * request and passes the reply to UpdateRanking. That replaces the entries and reloads the table,
 * which then asks back for the row count and each cell. The season flag also decides the titles,
 * the countdown, the podium and which replies still count.
 */
#include "social/ranking/WorldRankingList.h"

#include "base/view/TimerDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "engine/ui/RectTransform.h"
#include "net/RequestManager.h"
#include "services/ScreenView.h"
#include "social/league/LeaguePreviousRankingDisplay.h"
#include "social/profile/UserProfileRoot.h"
#include "social/ranking/WorldRankingEntryDisplay.h"

#include <algorithm>

using namespace OptionalParts;
using Quorvel::LanguageManager;
using Quorvel::RequestManager;

// --- Life ---

void WorldRankingList::OnEnable()
{
    if (m_autoReload)
        RefreshWorldRanking();
}

void WorldRankingList::Start()
{
    NotificationSystem::Subscribe(this);
    // The table gets its source only if there is a cell template, since CellPrefabInSection
    // dereferences it. Elsewhere, a table without a source is not reloaded.
    if (m_table && m_cell)
        m_table->SetDataSource(*this);
}

void WorldRankingList::Update()
{
    // A finished season has nothing to count down to.
    if (_previousRanking || !m_endCountdown)
        return;
    // Stays at zero once the season is over, and while _endAt is still 0 during loading: an end at
    // 1000 seen at 1030 gives 0, not -30.
    const double left = std::max(0.0, static_cast<double>(_endAt) - Quorvel::Utils::TimestampDouble(true));
    m_endCountdown->m_text =
        LanguageManager::GetStringForKey("league.timeLeft", {{"[TIME]", TimerDisplay::StringForTime(left, true, false)}});
}

void WorldRankingList::HandleEvent(const LeagueUpdateEvent&)
{
    // Redraws the rows already loaded, without a new request.
    if (m_table && m_table->DataSource())
        m_table->Reload();
}

// --- Loading ---

void WorldRankingList::RefreshWorldRanking()
{
    EmbedProfiles(true);
    ScreenView::Log("Top Ranking");
    // Must be set before Load, which picks the titles by it and remembers it for the reply.
    _previousRanking = false;
    Load("world_ranking_top", {});
}

void WorldRankingList::UpdatePreviousRanking(const std::string& p_worldRankingId)
{
    // With the root disabled, profiles opened from a finished season come up as popups.
    EmbedProfiles(false);
    ScreenView::Log("Previous season");
    _previousRanking = true;
    Load("world_ranking_previous_top", Value::Of({{"world_ranking_id", p_worldRankingId}}));
}

void WorldRankingList::EmbedProfiles(bool p_embed) const
{
    if (auto* const root = Owner().GetComponentInParent<UserProfileRoot>())
        root->SetEnabled(p_embed);
}

void WorldRankingList::Load(const char* p_request, const Value& p_body)
{
    // Empties the list at once, so that the rows of one season don't stand under the titles of the
    // other while the reply is on its way.
    UpdateRanking({}, false);
    UpdateTitles();
    // isPrevious is a copy from the time of sending. If this season's reply arrives after a switch
    // to a finished one, it compares true with false and is dropped.
    RequestManager::BatchEvent(p_request, p_body,
                               WhileThere(*this,
                                          [this, isPrevious = _previousRanking](const Value& p_reply, bool p_success)
                                          {
                                              // The player may have switched to the other season meanwhile.
                                              if (_previousRanking == isPrevious)
                                                  UpdateRanking(p_reply, p_success);
                                          }));
    RequestManager::BatchSend();
}

void WorldRankingList::UpdateTitles() const
{
    const std::string season = _previousRanking ? "worldtop.previous." : "worldtop.main.";
    Write(m_title, LanguageManager::GetStringForKey(season + "title"));
    Write(m_subtitle, LanguageManager::GetStringForKey(season + "subtitle"));
}

// --- The ranking ---

void WorldRankingList::UpdateRanking(const Value& p_data, bool p_success)
{
    constexpr int kHeader = 128, kHeaderWithPodium = 272; // space above the first row
    // A failure is treated as an empty ranking, so the same steps serve for clearing and for
    // filling.
    const Value ranking = p_success ? p_data["world_ranking"] : Value();
    _rankingEntries = WorldRankingEntry::Read(ranking["users"]);
    _endAt = Reading::Long(ranking, "ended_at", 0);
    _previousWorldRankingId = ranking["previous_world_ranking_id"].ToText();
    // An empty ranking leaves the podium's texts as they were; the container around them is hidden
    // below.
    if (ranking.IsDictionary())
        ShowPodium(ranking);

    Show(m_previousRankingButton, !_previousWorldRankingId.empty());
    Show(m_topContainer, !_previousRanking && p_success);
    if (!m_table)
        return;
    // The podium stands only above this season's table, so a finished season needs less space.
    m_table->m_padding.m_top = _previousRanking ? kHeader : kHeaderWithPodium;
    if (m_table->DataSource())
        m_table->Reload();
}

void WorldRankingList::ShowPodium(const Value& p_ranking) const
{
    const std::vector<WorldRankingEntry> best = WorldRankingEntry::Read(p_ranking["previous_users"]);
    std::vector<Price> rewards;
    for (const char* key : {"top_reward_1", "top_reward_2", "top_reward_3"})
        if (p_ranking.Has(key))
            rewards.emplace_back(p_ranking[key]);

    for (std::size_t i = 0; i < m_previousTopPlayers.size(); ++i)
    {
        // Without earlier winners but with rewards, the names show "-" instead of staying blank.
        // If there are two winners and three texts, the third is cleared.
        const bool isFirstSeason = best.empty() && !rewards.empty() && i < m_topRewards.size();
        Write(m_previousTopPlayers[i], i < best.size() ? best[i].m_nick : isFirstSeason ? "-" : "");
    }
    // Stops at the shorter list, as either the rewards or their texts may be fewer.
    for (std::size_t i = 0; i < std::min(rewards.size(), m_topRewards.size()); ++i)
        Write(m_topRewards[i], Quorvel::Utils::GroupNumberSeparated(rewards[i].Value(CurrencyType::Premium)));
}

void WorldRankingList::OnPreviousRankingClick()
{
    if (m_previousRankingDisplay)
        m_previousRankingDisplay->SetLastWorldRanking(_previousWorldRankingId, false);
}

// --- The table ---

void WorldRankingList::UpdateCell(Table::TableManager&, Table::IndexPath p_indexPath, Table::TableCell& p_cell)
{
    // The index is in range because CellCountInSection returns the size of the same list. Row 0
    // counts as even, row 1 as odd.
    const int row = p_indexPath.m_index;
    p_cell.GetCellComponent<WorldRankingEntryDisplay>()->SetWorldRanking(_rankingEntries[static_cast<std::size_t>(row)], row % 2 == 1,
                                                                         _previousRanking);
}

const RectTransform& WorldRankingList::CellPrefabInSection(Table::TableManager&, int)
{
    return *m_cell->GetComponent<RectTransform>();
}
