#pragma once
// The window for a promotion or demotion. When it closes, the season's reward flies to the bars. Belongs on the popup's root, where
// PopupSystem calls OnPopupClose.
#include "engine/object/Component.h"

#include <memory>

class LeagueDataDisplay;
class LeagueResult;
class LeagueResultDisplay;
class Text;

class LeagueChangeDisplay : public Component
{
public:
    // All may be absent.
    Ref<Text> m_textLeagueChange;
    Ref<LeagueDataDisplay> m_leagueDataDisplay;
    Ref<LeagueResultDisplay> m_leagueResultDisplay;

    void SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult);
    void UpdateDisplay();
    /// Bound to the button.
    void Validate();
    /// Called by PopupSystem.
    void OnPopupClose();

private:
    std::shared_ptr<LeagueResult> _leagueResult;

    BOOST_DESCRIBE_CLASS(LeagueChangeDisplay, (Component),
                         (m_textLeagueChange, m_leagueDataDisplay, m_leagueResultDisplay, UpdateDisplay, Validate, OnPopupClose), (), ())
};
