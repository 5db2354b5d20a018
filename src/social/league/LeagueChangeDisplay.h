#pragma once
// The player has gone up or down to another league. His reward flies to the bars when the window closes. Sits on its root, which
// hears of that.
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
    /// Told by the stack of windows.
    void OnPopupClose();

private:
    std::shared_ptr<LeagueResult> _leagueResult;

    BOOST_DESCRIBE_CLASS(LeagueChangeDisplay, (Component),
                         (m_textLeagueChange, m_leagueDataDisplay, m_leagueResultDisplay, UpdateDisplay, Validate, OnPopupClose), (), ())
};
