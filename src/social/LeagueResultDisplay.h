#pragma once
// Shows what the end of a league season has brought.
#include "engine/object/Component.h"

#include <memory>

class LeagueResult;
class Text;

class LeagueResultDisplay : public Component
{
public:
    Ref<Text> m_textNewTrophyValue; ///< the player's trophies after the season; may be absent

    void SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult);
    void UpdateDisplay();

private:
    std::shared_ptr<LeagueResult> _leagueResult;

    BOOST_DESCRIBE_CLASS(LeagueResultDisplay, (Component), (m_textNewTrophyValue, UpdateDisplay), (), ())
};
