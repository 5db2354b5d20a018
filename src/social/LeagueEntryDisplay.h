#pragma once
// One row of a league's table, or a player's standing on his card.
#include "engine/object/Component.h"

#include <memory>

class LeagueEntry;
class Text;

class LeagueEntryDisplay : public Component
{
public:
    // All may be absent.
    Ref<Text> m_rank;
    Ref<Text> m_name;
    Ref<Text> m_score;
    Ref<SceneObject> m_scoreContainer;     ///< of a player in the table
    Ref<SceneObject> m_notRankedContainer; ///< of one who isn't

    /// None for a player without a row.
    void SetLeague(const std::shared_ptr<LeagueEntry>& p_entry);
    void UpdateDisplay();

private:
    std::shared_ptr<LeagueEntry> _leagueEntry;

    BOOST_DESCRIBE_CLASS(LeagueEntryDisplay, (Component), (m_rank, m_name, m_score, m_scoreContainer, m_notRankedContainer, UpdateDisplay),
                         (), ())
};
