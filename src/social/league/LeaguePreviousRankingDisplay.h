#pragma once
// The popup with the table of a season that is over: the league's, or the world ranking's in place of the present one.
#include "engine/object/Component.h"
#include "presentation/popup/Popup.h"

#include <memory>
#include <string>
#include <vector>

class HorizontalLayout;
class LeagueEntryList;
class LeagueResult;
class WorldRankingList;

class LeaguePreviousRankingDisplay : public Component,
                                     public Hears<LeaguePreviousRankingDisplay, BackButtonEvent>
{
public:
    enum class DisplayState
    {
        None = 0,
        League = 1,
        WorldRanking = 2
    };
    // All may be absent.
    std::vector<Ref<SceneObject>> m_objectsToDeactivate; ///< what belongs to a season that runs
    Ref<HorizontalLayout> m_horizontalLayoutGroup;       ///< centred while some of its objects are hidden
    Ref<LeagueEntryList> m_entryDisplay;
    Ref<WorldRankingList> m_worldRankingDisplay;
    DisplayState m_displayed = DisplayState::None;

    void Awake() override;
    void Start() override { NotificationSystem::Subscribe(this); }
    /// The device's back key does what the button does, while a table shows. What lies below stays: the end of its season, for instance.
    void HandleEvent(const BackButtonEvent& p_event);

    void SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult);
    /// p_resultDisplay: opened for this season alone, so that there is no present one to go back to.
    void SetLastWorldRanking(const std::string& p_worldRankingId, bool p_resultDisplay);
    void CloseLastWorldRanking();
    /// Bound to a button: back to the present ranking, or out of the popup.
    void OnBackButtonClick();

private:
    void ShowPresent(bool p_visible) const;
    void HideMenus(MenuCategory p_categories) const;

    MenuCategory _oldMenuCategory = MenuCategory::All; ///< what the popup hides by itself
    bool _resultDisplay = false;

    BOOST_DESCRIBE_CLASS(LeaguePreviousRankingDisplay, (Component),
                         (m_objectsToDeactivate, m_horizontalLayoutGroup, m_entryDisplay, m_worldRankingDisplay, OnBackButtonClick), (), ())
};
