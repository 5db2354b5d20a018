#pragma once
// For lessons that look several times a second what the player has to do next: saying or showing the same thing again changes
// nothing, so a lesson needs no memory of what it has told.
#include "sequence/engine/EventName.h"
#include "sequence/tutorial/DialogDisplay.h"

class Sequence;

class LessonGuideMethods
{
public:
    /// One sentence, and the places as LessonPlaces knows them. A sentence to tap away, with a skip event, is the place itself.
    /// Windows hide the speaker.
    static void Guide(Sequence& p_sequence, DialogType p_type, const std::shared_ptr<UnitData>& p_speaker, const std::string& p_textKey,
                      const EventName& p_skipEvent, const std::vector<std::string>& p_places);
    /// Without a word. No places: the hand goes, too.
    static void Point(const std::vector<std::string>& p_places);
    /// The raid that AddFakeReplay has staged.
    static void WatchFakeReplay();

private:
    BOOST_DESCRIBE_CLASS(LessonGuideMethods, (), (Guide, Point, WatchFakeReplay), (), ())
};
