#pragma once
// One tier of the league: its name, icon, range of trophies, and what it unlocks. Also shows whether the player's league, or a given one,
// has reached it.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/League.h"

class Image;
class Text;

class LeagueDataDisplay : public Component,
                          public Hears<LeagueDataDisplay, LeagueUpdateEvent>
{
public:
    // All may be absent.
    Ref<SceneObject> m_backgroundCurrent; ///< shown when this is the tier of the player's league, or of the league given to SetLeagueData
    Ref<Text> m_name;
    Ref<Text> m_threshold; ///< range of trophies, such as "200 - 499"
    Ref<Text> m_unlockLabel;
    Ref<Image> m_icon, m_iconBig, m_banner;
    Ref<SceneObject> m_notRankedText; ///< contains a Text; shown while the player isn't in their own league's table
    float m_scale = 1;                ///< scale of the current tier; needs m_backgroundCurrent
    bool m_colorName = false;
    bool m_desaturateOtherBanners = false; ///< desaturates the banner of a tier that isn't reached
    bool m_shadeOtherIcon = false;

    void OnEnable() override;
    void Start() override;
    void HandleEvent(const LeagueUpdateEvent&) { OnEnable(); }

    /// Shows this tier, compared with p_league. Null keeps the previous tier or league. p_doNotUseCurrentLeague hides m_notRankedText.
    void SetLeagueData(const std::shared_ptr<LeagueReward>& p_leagueData, const std::shared_ptr<League>& p_league,
                       bool p_doNotUseCurrentLeague);
    /// Selects the player's own tier, or the first one during the tutorial. UpdateDisplay then shows it.
    void SetLeagueCurrent();
    void UpdateDisplay();
    void DesaturateBanner();

private:
    void ShowThreshold() const;
    void ShowProgress();
    void ShowNotRanked() const;

    std::shared_ptr<LeagueReward> _leagueData;
    std::shared_ptr<League> _currentLeague;
    bool _doNotUseCurrentLeague = false;
    bool _customLeague = false;

    BOOST_DESCRIBE_CLASS(LeagueDataDisplay, (Component),
                         (m_backgroundCurrent, m_name, m_threshold, m_unlockLabel, m_icon, m_iconBig, m_banner, m_notRankedText, m_scale,
                          m_colorName, m_desaturateOtherBanners, m_shadeOtherIcon, UpdateDisplay),
                         (), ())
};
