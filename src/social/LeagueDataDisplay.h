#pragma once
// Shows a tier of the league.
#include "engine/object/Component.h"

#include <memory>

class Image;
class League;
class LeagueReward;
class Text;

class LeagueDataDisplay : public Component
{
public:
    // All may be absent.
    Ref<Text> m_name;
    Ref<Image> m_icon;

    /// None leaves it as it is. Nobody needs yet what the two others say: the league to compare with, and not to take the
    /// player's own for that.
    void SetLeagueData(const std::shared_ptr<LeagueReward>& p_leagueData, const std::shared_ptr<League>& p_leagueCurrent,
                       bool p_doNotUseCurrentLeague);
    void UpdateDisplay();

private:
    std::shared_ptr<LeagueReward> _leagueData;

    BOOST_DESCRIBE_CLASS(LeagueDataDisplay, (Component), (m_name, m_icon, UpdateDisplay), (), ())
};
