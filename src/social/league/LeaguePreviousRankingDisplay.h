#pragma once
// Shows the final table of a finished season in its popup: that of a league, or that of the world ranking. The popup of the world ranking
// can return to the current season.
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
    std::vector<Ref<SceneObject>> m_objectsToDeactivate; ///< hidden while a finished season is shown
    Ref<HorizontalLayout> m_horizontalLayoutGroup;       ///< centred while a finished season is shown
    Ref<LeagueEntryList> m_entryDisplay;
    Ref<WorldRankingList> m_worldRankingDisplay;
    DisplayState m_displayed = DisplayState::None;

    void Awake() override;
    void Start() override { NotificationSystem::Subscribe(this); }
    /// While a finished season is shown, the back key works like the back button.
    void HandleEvent(const BackButtonEvent& p_event);

    void SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult);
    /// p_resultDisplay: the popup shows only this season, so the back button closes it.
    void SetLastWorldRanking(const std::string& p_worldRankingId, bool p_resultDisplay);
    void CloseLastWorldRanking();
    /// Bound to the back button: returns to the current ranking, or closes the popup.
    void OnBackButtonClick();

private:
    void ShowPresent(bool p_visible) const;
    void HideMenus(MenuCategory p_categories) const;

    MenuCategory _oldMenuCategory = MenuCategory::All; ///< the popup's own m_hideMenuCategory
    bool _resultDisplay = false;

    BOOST_DESCRIBE_CLASS(LeaguePreviousRankingDisplay, (Component),
                         (m_objectsToDeactivate, m_horizontalLayoutGroup, m_entryDisplay, m_worldRankingDisplay, OnBackButtonClick), (), ())
};
