#pragma once
// The row of a league season that has ended: the league, the player's final rank and how long ago.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <memory>

class EventLogLeagueResult;
class Image;
class LeagueDataDisplay;
class LeagueResultDisplay;
class Text;

class EventLogCell : public Component
{
public:
    // All may be absent.
    Ref<LeagueDataDisplay> m_leagueDataDisplay;
    Ref<LeagueResultDisplay> m_leagueResultDisplay;
    Ref<Text> m_eventDate;
    Ref<Text> m_rankLabel;
    Ref<Image> m_backgroundImage;
    Color m_alternateBackgroundColor{0.5f, 0.5f, 0.5f, 1}; ///< of every second row

    /// Shows an entry; its m_leagueResult must not be null.
    void UpdateWith(const std::shared_ptr<EventLogLeagueResult>& p_eventLog, int p_index);
    void UpdateBackground(int p_index);

private:
    BOOST_DESCRIBE_CLASS(EventLogCell, (Component),
                         (m_leagueDataDisplay, m_leagueResultDisplay, m_eventDate, m_rankLabel, m_backgroundImage,
                          m_alternateBackgroundColor),
                         (), ())
};
