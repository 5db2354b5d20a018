#pragma once
// For lessons that check several times a second what the player has to do next. Showing the same line or place again changes nothing, so a
// lesson needn't remember what it has shown.
#include "sequence/engine/EventName.h"
#include "sequence/tutorial/DialogDisplay.h"

class Sequence;

class LessonGuideMethods
{
public:
    /// Shows a line, and points at one of the places (see LessonPlaces). With a skip event, points at the line instead, for the player to
    /// tap. Open windows hide the line.
    static void Guide(Sequence& p_sequence, DialogType p_type, const std::shared_ptr<UnitData>& p_speaker, const std::string& p_textKey,
                      const EventName& p_skipEvent, const std::vector<std::string>& p_places);
    /// Points at one of the places, and hides the line of a Guide step. Without places, hides the hand, too.
    static void Point(const std::vector<std::string>& p_places);
    /// Plays the raid that AddFakeReplay has staged.
    static void WatchFakeReplay();

private:
    BOOST_DESCRIBE_CLASS(LessonGuideMethods, (), (Guide, Point, WatchFakeReplay), (), ())
};
