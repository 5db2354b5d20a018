/*
 * Shows the end of a world ranking season in a popup and steps the player through it.
 * ShowWaitingResult takes the result from the session and hands it to the display, which writes
 * the rank, the reward and the trophies as they were before the season's end. GoOn first runs the
 * trophy count, if there is one, and closes on the next call. Finish passes on the new trophy
 * count and sends the collect event.
 */
#include "social/ranking/WorldRankingResultDisplay.h"

#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "core/widget/NumberAnimation.h"
#include "core/widget/OptionalParts.h"
#include "engine/content/Assets.h"
#include "events/LeagueEvents.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "social/WorldRankingResult.h"
#include "social/league/LeaguePreviousRankingDisplay.h"
#include "social/league/LeagueRewardDisplay.h"
#include "social/ranking/WorldRankingDataDisplay.h"

#include <utility>

using namespace OptionalParts;
using Quorvel::LanguageManager;

namespace
{
std::string RewardText(const WorldRankingResult& p_result)
{
    // The rank is tested first, so an unranked player gets that text whatever the reward holds.
    // With a reward, [TOP] is filled with the size of the top group, not with the player's own
    // rank.
    if (p_result.m_rank < 0)
        return LanguageManager::GetStringForKey("worldtop.end.unranked");
    if (!p_result.m_previousRankingTopReward.HasValue())
        return LanguageManager::GetStringForKey("worldtop.end.noreward");
    return LanguageManager::GetStringForKey("worldtop.end.reward", {{"[TOP]", std::to_string(p_result.m_previousRankingTopSize)}});
}
} // namespace

void WorldRankingResultDisplay::ShowWaitingResult()
{
    const std::shared_ptr<WorldRankingResult> result = Session::WorldRankingResult();
    if (result && result->ShowResult())
    {
        const SceneObject* const popup =
            PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupWorldRankingResult"), BlurMode::Dark, false, false);
        // The popup or its display may be missing; the event below is published all the same.
        if (auto* const display = popup ? popup->GetComponentInChildren<WorldRankingResultDisplay>(true) : nullptr)
            display->SetWorldRankingResult(result);
        NotificationSystem::Publish(WorldRankingResultEvent{result});
    }
    // Cleared even if nothing was shown, so a result is handled once. The local pointer keeps it
    // alive until the end of this method.
    Session::SetWorldRankingResult(nullptr);
}

void WorldRankingResultDisplay::SetWorldRankingResult(const std::shared_ptr<WorldRankingResult>& p_result)
{
    _result = p_result;
    Show(m_viewSeasonEnd, true);
    Show(m_viewReward, true);
    UpdateDisplay();
}

void WorldRankingResultDisplay::UpdateDisplay()
{
    if (!_result)
        return;
    if (m_worldRankingDataDisplay)
        m_worldRankingDataDisplay->SetWorldRankingResult(_result);
    Write(m_textReward, RewardText(*_result));
    ShowTrophies();
    if (m_reward)
        m_reward->SetReward(_result->m_previousRankingTopReward);
}

// Writes the starting numbers and prepares the animations, which CountTrophies uses later. With
// 350 world trophies of which 200 are new, the text starts at 150 and the animation runs from 150
// to 350.
void WorldRankingResultDisplay::ShowTrophies()
{
    const int old = _result->m_previousRankingTrophies, imperial = _result->m_imperialTrophies;
    for (const Ref<SceneObject>& part : m_conversion)
        Show(part, _result->m_diffImperialTrophies != 0);
    Write(m_textOldTrophies, Quorvel::Utils::GroupNumberSeparated(old));
    // If the trophy count doesn't change, the flag stays false and the first GoOn closes the
    // display.
    _animateTrophies = old != _result->m_trophies;
    if (_animateTrophies && m_oldTrophiesNumberAnim)
        m_oldTrophiesNumberAnim->Init(old, _result->m_trophies, ANIM_NUMBER_DURATION, 0);
    Write(m_textImperialTrophies, Quorvel::Utils::GroupNumberSeparated(imperial - _result->m_diffImperialTrophies));
    if (m_imperialTrophiesNumberAnim)
        m_imperialTrophiesNumberAnim->Init(imperial - _result->m_diffImperialTrophies, imperial, ANIM_NUMBER_DURATION, 0);
}

void WorldRankingResultDisplay::GoOn()
{
    if (!_result || _isFinished)
        return;
    // Reads and clears the flag in one step, so the count runs once and the next call closes.
    if (std::exchange(_animateTrophies, false))
        CountTrophies();
    else
        Close();
}

void WorldRankingResultDisplay::CountTrophies()
{
    // This animation has been through Init, since GoOn gets here only when ShowTrophies found a
    // change. An old count of 0 is left out.
    if (m_oldTrophiesNumberAnim && _result->m_previousRankingTrophies != 0)
        ValidateAfter(*m_oldTrophiesNumberAnim);
    if (m_imperialTrophiesNumberAnim)
        m_imperialTrophiesNumberAnim->TriggerAnimation();
}

void WorldRankingResultDisplay::Finish()
{
    if (!_result)
        return;
    // The count after the season's end, the same number the animation stops at.
    TakeTrophies(_result->m_trophies);
    _result->SendCollectEventFrom(Owner().Position());
}

void WorldRankingResultDisplay::ShowPreviousRanking()
{
    if (!_result)
        return;
    const SceneObject* const popup = PopupSystem::CreateAndShowPopup(m_previousRanking, BlurMode::Dark, false, false);
    // The season's id comes from the stored result, because ShowWaitingResult has already cleared
    // the session's.
    if (auto* const display = popup ? popup->GetComponentInChildren<LeaguePreviousRankingDisplay>(true) : nullptr)
        display->SetLastWorldRanking(_result->m_previousRankingId, true);
}
