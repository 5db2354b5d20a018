#pragma once
// The window at the end of a league season: the player's rank, the league points that become trophies, the reward, and what a promotion has
// unlocked. The button leads from page to page. The windows for a promotion or demotion and for the world ranking follow, if they are due.
//
// Rows of the defence log also use this component, for past seasons.
#include "social/league/SeasonEndDisplay.h"

#include <memory>

class FeatureUnlockedDisplay;
class LeagueChangeDisplay;
class LeagueDataDisplay;
class LeaguePreviousRankingDisplay;
class LeagueResult;
class LeagueRewardDisplay;
class MultiResourcesDisplay;
class NumberAnimation;
class Text;

class LeagueResultDisplay : public SeasonEndDisplay
{
public:
    // All may be absent.
    std::shared_ptr<SceneObject> m_leagueChange;    ///< template for a promotion or demotion, with a LeagueChangeDisplay
    std::shared_ptr<SceneObject> m_previousRanking; ///< template of the season's final table, with a LeaguePreviousRankingDisplay
    Ref<LeagueDataDisplay> m_leagueDataDisplay;
    Ref<SceneObject> m_promotionEffect;
    Ref<Text> m_text, m_textRanking;
    Ref<SceneObject> m_reset; ///< shown when the player had league points
    Ref<Text> m_textResetLeaguePoint, m_textOldLeaguePoints;
    Ref<NumberAnimation> m_oldLeaguePointsNumberAnim;
    Ref<Text> m_textNewTrophyValue;
    Ref<NumberAnimation> m_newTrophyValueNumberAnim;
    Ref<Text> m_textBonusTrophies;
    Ref<SceneObject> m_autoHarvest; ///< shown when the player's outposts have paid money
    Ref<MultiResourcesDisplay> m_autoHarvestResources;
    Ref<LeagueRewardDisplay> m_reward;
    Ref<Text> m_fullStorages; ///< why the player got less than the whole reward
    Ref<FeatureUnlockedDisplay> m_unlockedDisplay;
    Ref<SceneObject> m_viewLeagueEnd, m_viewReward, m_viewUnlock;

    void SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult);
    void UpdateDisplay();
    /// Bound to a button.
    void ShowPreviousRanking();

private:
    void GoOn() override;
    void ShowTexts() const;
    void ShowTrophies();
    void CountTrophies();
    void Finish() override;
    static void ShowLeagueChange(const std::shared_ptr<SceneObject>& p_template, const std::shared_ptr<LeagueResult>& p_result);

    std::shared_ptr<LeagueResult> _leagueResult;
    std::string _featureUnlocked; ///< feature whose page is still to be shown
    bool _animateLeaguePoints = false;

    BOOST_DESCRIBE_CLASS(LeagueResultDisplay, (SeasonEndDisplay),
                         (m_leagueChange, m_previousRanking, m_leagueDataDisplay, m_promotionEffect, m_text, m_textRanking, m_reset,
                          m_textResetLeaguePoint, m_textOldLeaguePoints, m_oldLeaguePointsNumberAnim, m_textNewTrophyValue,
                          m_newTrophyValueNumberAnim, m_textBonusTrophies, m_autoHarvest, m_autoHarvestResources, m_reward, m_fullStorages,
                          m_unlockedDisplay, m_viewLeagueEnd, m_viewReward, m_viewUnlock, UpdateDisplay, ShowPreviousRanking),
                         (), ())
};
