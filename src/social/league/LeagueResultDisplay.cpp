/*
 * Walks the player through a finished league season, one step at a time. SetLeagueResult stores
 * the result and fills the widgets; GoOn, called by the button or by the timer in
 * SeasonEndDisplay, then takes the next step that is due: count the points into trophies, show the
 * unlocked feature, or close. _animateLeaguePoints and _featureUnlocked remember which steps are
 * still to come, and GoOn clears them as it takes those steps. Closing leads to Finish, which
 * books the trophies and opens the windows that follow.
 */
#include "social/league/LeagueResultDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "core/widget/NumberAnimation.h"
#include "core/widget/OptionalParts.h"
#include "economy/MultiResourcesDisplay.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "social/LeagueResult.h"
#include "social/league/FeatureUnlockedDisplay.h"
#include "social/league/LeagueChangeDisplay.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeaguePreviousRankingDisplay.h"
#include "social/league/LeagueRank.h"
#include "social/league/LeagueRewardDisplay.h"
#include "social/ranking/WorldRankingResultDisplay.h"

#include <utility>

using namespace OptionalParts;
using Quorvel::LanguageManager;

void LeagueResultDisplay::SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult)
{
    _leagueResult = p_leagueResult;
    Show(m_viewLeagueEnd, true);
    Show(m_viewReward, true);
    Show(m_viewUnlock, false);
    UpdateDisplay();
}

// Does nothing without a result. It also sets the pending steps again, so a call after GoOn has
// begun can bring back the count and the unlock page.
void LeagueResultDisplay::UpdateDisplay()
{
    if (!_leagueResult)
        return;
    if (m_leagueDataDisplay)
        m_leagueDataDisplay->SetLeagueData(_leagueResult->m_data, nullptr, false);
    _featureUnlocked = _leagueResult->m_unlock;
    if (m_unlockedDisplay && !_featureUnlocked.empty())
        m_unlockedDisplay->SetFeatureUnlocked(_featureUnlocked);
    ShowTexts();
    ShowTrophies();
    Show(m_autoHarvest, _leagueResult->m_unharvested.HasValue());
    if (m_autoHarvestResources)
        m_autoHarvestResources->SetPrice(_leagueResult->m_unharvested, false);
    if (m_reward)
        m_reward->SetReward(_leagueResult->m_data, _leagueResult->m_previousSeasonReward);
    Show(m_promotionEffect, _leagueResult->m_promotion);
}

void LeagueResultDisplay::ShowTexts() const
{
    Write(m_fullStorages, Money::FullText(_leagueResult->m_fullStorages));
    const std::string rank = LeagueRank::Ordinal(_leagueResult->m_rank);
    Write(m_text, LanguageManager::GetStringForKey("league.end.reward", {{"[RANK]", rank}}));
    Write(m_textRanking, LanguageManager::GetStringForKey("league.end.rank", {{"[RANK]", rank}}));
    Show(m_reset, _leagueResult->m_oldLeaguePoints != 0);
    Write(m_textResetLeaguePoint, Quorvel::Utils::GroupNumberSeparated(_leagueResult->m_leaguePointConverted));
    Write(m_textOldLeaguePoints, Quorvel::Utils::GroupNumberSeparated(_leagueResult->m_oldLeaguePoints));
}

void LeagueResultDisplay::ShowTrophies()
{
    const int points = _leagueResult->m_oldLeaguePoints, bonus = _leagueResult->m_bonusTrophies;
    const int trophies = _leagueResult->m_newTrophies;
    // Without points there is nothing to count, so the flag is not set and the first step goes
    // straight to the unlock page or closes the window.
    if (m_oldLeaguePointsNumberAnim && points != 0)
    {
        m_oldLeaguePointsNumberAnim->Init(points, 0, ANIM_NUMBER_DURATION, 0);
        _animateLeaguePoints = true;
    }
    Write(m_textNewTrophyValue, Quorvel::Utils::GroupNumberSeparated(trophies));
    // Both numbers run together: with 200 old points, 1250 new trophies and a bonus of 50, the
    // points fall from 200 to 0 while the trophies rise from 1000 to 1200. The bonus stays out of
    // the count and stands beside it as " +50".
    if (m_newTrophyValueNumberAnim)
        m_newTrophyValueNumberAnim->Init(trophies - bonus - points, trophies - bonus, ANIM_NUMBER_DURATION, 0);
    Write(m_textBonusTrophies, bonus >= 1 ? " +" + Quorvel::Utils::GroupNumberSeparated(bonus) : "");
}

void LeagueResultDisplay::GoOn()
{
    // An automatic step may still be waiting when the window closes; it must not turn pages or
    // close again.
    if (!_leagueResult || _isFinished)
        return;
    // The flag is cleared as it is read, so a press during the count moves on instead of starting
    // the count again.
    if (std::exchange(_animateLeaguePoints, false))
        CountTrophies();
    else if (!_featureUnlocked.empty() && m_viewUnlock)
    {
        Show(m_viewLeagueEnd, false);
        Show(m_viewReward, false);
        Show(m_viewUnlock, true);
        // Emptied so that the next step closes the window.
        _featureUnlocked.clear();
    }
    else
        Close();
}

void LeagueResultDisplay::CountTrophies()
{
    // Only this number leads to the next step when it ends. If both did, the window would go on
    // twice.
    if (m_oldLeaguePointsNumberAnim)
        ValidateAfter(*m_oldLeaguePointsNumberAnim);
    if (m_newTrophyValueNumberAnim)
        m_newTrophyValueNumberAnim->TriggerAnimation();
}

void LeagueResultDisplay::ShowLeagueChange(const std::shared_ptr<SceneObject>& p_template, const std::shared_ptr<LeagueResult>& p_result)
{
    const BlurMode blur = p_result->m_demotion ? BlurMode::Desaturate : BlurMode::Dark;
    const SceneObject* const popup = PopupSystem::CreateAndShowPopup(p_template, blur, false, false);
    if (auto* const display = popup ? popup->GetComponentInChildren<LeagueChangeDisplay>(true) : nullptr)
        display->SetLeagueResult(p_result);
}

void LeagueResultDisplay::Finish()
{
    if (!_leagueResult)
        return;
    TakeTrophies(_leagueResult->m_newTrophies);
    // The change window takes over the result. The collect event is sent from here only when
    // neither a promotion nor a demotion is due, or when there is no template.
    if ((_leagueResult->m_promotion || _leagueResult->m_demotion) && m_leagueChange)
        ShowLeagueChange(m_leagueChange, _leagueResult);
    else
        _leagueResult->SendCollectEventFrom(Owner().Position());
    WorldRankingResultDisplay::ShowWaitingResult();
}

void LeagueResultDisplay::ShowPreviousRanking()
{
    if (!_leagueResult)
        return;
    const SceneObject* const popup = PopupSystem::CreateAndShowPopup(m_previousRanking, BlurMode::Dark, false, false);
    if (auto* const display = popup ? popup->GetComponentInChildren<LeaguePreviousRankingDisplay>(true) : nullptr)
        display->SetLeagueResult(_leagueResult);
}
