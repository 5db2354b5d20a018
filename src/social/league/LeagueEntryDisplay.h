#pragma once
// A player's entry in the table of a league.
#include "core/event/NotificationSystem.h"
#include "engine/object/Color.h"
#include "engine/object/Component.h"
#include "social/League.h"

class Button;
class Image;
class Sprite;
class Text;

class LeagueEntryDisplay : public Component,
                           public Hears<LeagueEntryDisplay, LeagueUpdateEvent>
{
public:
    // All may be absent.
    Ref<Image> m_background;
    Color m_colorUser, m_colorOther;
    Color m_colorOther2; ///< for other players with m_specialBackground
    Ref<Text> m_rank, m_name, m_score, m_production;
    Ref<SceneObject> m_scoreContainer;
    Ref<Image> m_scoreIcon;
    std::shared_ptr<Sprite> m_trophySprite; ///< replaces the icon of the points when the season is over
    Ref<Button> m_InfoButton;
    Ref<SceneObject> m_notRankedContainer; ///< replaces the score when there is no entry
    Ref<SceneObject> m_productionRoot;     ///< hidden when there is an entry; needs m_production
    bool m_rankOrdinal = false;            ///< shows "1st" instead of "1.", if the language has a text for the rank
    bool m_userCurrent = false;            ///< always shows the player's own entry
    bool m_rankColored = false;            ///< shows the rank in the league's colour
    bool m_specialBackground = false;

    std::shared_ptr<LeagueEntry> m_leagueEntry; ///< null for a player who isn't in the table

    void OnEnable() override;
    void Start() override;
    void HandleEvent(const LeagueUpdateEvent&);

    /// p_lockCampaignLevel: campaign stage from which the player's details can be opened.
    void SetLeague(const std::shared_ptr<LeagueEntry>& p_entry, bool p_specialBackground = false, bool p_previousRanking = false,
                   int p_lockCampaignLevel = -1);
    void UpdateUserLeagueEntry();
    void UpdateDisplay();
    // Bound to buttons.
    void OpenDetails();
    void OpenProfile();

private:
    void ShowNoPlace() const;
    void ShowRank() const;
    void ShowBackground() const;

    bool _previousRanking = false;
    int _lockCampaignLevel = -1;

    BOOST_DESCRIBE_CLASS(LeagueEntryDisplay, (Component),
                         (m_background, m_colorUser, m_colorOther, m_colorOther2, m_rank, m_name, m_score, m_production, m_scoreContainer,
                          m_scoreIcon, m_trophySprite, m_InfoButton, m_notRankedContainer, m_productionRoot, m_rankOrdinal, m_userCurrent,
                          m_rankColored, m_specialBackground, OpenDetails, OpenProfile),
                         (), ())
};
