/*
 * Writes a rank and a league icon onto a badge, from a result that a caller sets or else from the
 * session's. Both ways store the result first and then redraw.
 */
#include "social/ranking/WorldRankingDataDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/widget/OptionalParts.h"
#include "session/SessionState.h"
#include "social/WorldRankingResult.h"

using Quorvel::LanguageManager;

namespace
{
std::string PlaceText(int p_rank)
{
    // A negative rank gives an empty text. Rank 1 looks up "league.rank.1" and becomes "#1" if the
    // language has no such key.
    if (p_rank < 0)
        return "";
    const std::string key = "league.rank." + std::to_string(p_rank);
    return LanguageManager::HasStringForKey(key) ? LanguageManager::GetStringForKey(key) : "#" + std::to_string(p_rank);
}
} // namespace

void WorldRankingDataDisplay::OnEnable()
{
    if (!_result)
        _result = Session::WorldRankingResult();
    UpdateDisplay();
}

void WorldRankingDataDisplay::SetWorldRankingResult(const std::shared_ptr<WorldRankingResult>& p_result)
{
    _result = p_result;
    UpdateDisplay();
}

void WorldRankingDataDisplay::UpdateDisplay() const
{
    if (!_result)
        return;
    OptionalParts::Write(m_rank, PlaceText(_result->m_rank));
    OptionalParts::Draw(m_iconBig, SpriteCollection::Get("iconBig.league.imperial"));
}
