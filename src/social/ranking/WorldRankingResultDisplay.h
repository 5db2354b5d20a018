#pragma once
// The end of a season of the world ranking: the player's rank, the reward, and how many trophies became world trophies.
#include "social/league/SeasonEndDisplay.h"

#include <memory>
#include <vector>

class LeagueRewardDisplay;
class NumberAnimation;
class Text;
class WorldRankingDataDisplay;
class WorldRankingResult;

class WorldRankingResultDisplay : public SeasonEndDisplay
{
public:
    // All may be absent.
    std::shared_ptr<SceneObject> m_previousRanking; ///< template of the season's final table, with a LeaguePreviousRankingDisplay
    Ref<Text> m_textReward;
    Ref<Text> m_textOldTrophies;
    Ref<NumberAnimation> m_oldTrophiesNumberAnim;
    Ref<Text> m_textImperialTrophies;
    Ref<NumberAnimation> m_imperialTrophiesNumberAnim;
    Ref<WorldRankingDataDisplay> m_worldRankingDataDisplay;
    Ref<LeagueRewardDisplay> m_reward;
    Ref<SceneObject> m_viewSeasonEnd, m_viewReward;
    std::vector<Ref<SceneObject>> m_conversion; ///< shown when trophies have become world trophies

    /// Removes the session's result, and shows it if the player was ranked or has won world trophies.
    static void ShowWaitingResult();

    void SetWorldRankingResult(const std::shared_ptr<WorldRankingResult>& p_result);
    void UpdateDisplay();
    /// Bound to a button.
    void ShowPreviousRanking();

private:
    void GoOn() override;
    void ShowTrophies();
    void CountTrophies();
    void Finish() override;

    std::shared_ptr<WorldRankingResult> _result;
    bool _animateTrophies = false;

    BOOST_DESCRIBE_CLASS(WorldRankingResultDisplay, (SeasonEndDisplay),
                         (m_previousRanking, m_textReward, m_textOldTrophies, m_oldTrophiesNumberAnim, m_textImperialTrophies,
                          m_imperialTrophiesNumberAnim, m_worldRankingDataDisplay, m_reward, m_viewSeasonEnd, m_viewReward, m_conversion,
                          UpdateDisplay, ShowPreviousRanking),
                         (), ())
};
