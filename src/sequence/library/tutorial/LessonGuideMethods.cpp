/*
 * Leads the player with a pointing hand and the shared speech bubble, both looked up at each call,
 * so nothing is stored here. Guide and Point set the hand first and then deal with the bubble.
 */
#include "sequence/library/tutorial/LessonGuideMethods.h"

#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/library/tutorial/LessonDialogMethods.h"
#include "sequence/tutorial/LessonHand.h"
#include "session/SessionState.h"

#include <algorithm>

namespace
{
void PointHand(const std::vector<std::string>& p_places)
{
    if (LessonHand* const hand = LessonHand::Instance())
        hand->PointTo(p_places);
}

/// Hides the bubble only if it shows a line of a guide: other steps use the same bubble.
void EndSentence()
{
    constexpr float kGoing = 0.2f;
    // The text key of a Guide step must begin with "lesson.", or neither Point nor an open popup
    // hides its line.
    if (DialogDisplay* const bubble = DialogDisplay::Current(); bubble && bubble->TextKey().starts_with("lesson."))
        bubble->Hide(kGoing);
}
} // namespace

void LessonGuideMethods::Guide(Sequence& p_sequence, DialogType p_type, const std::shared_ptr<UnitData>& p_speaker,
                               const std::string& p_textKey, const EventName& p_skipEvent, const std::vector<std::string>& p_places)
{
    PointHand(p_skipEvent.empty() ? p_places : std::vector<std::string>{"@speech"});
    // The hand has been set by now, so it keeps pointing while a popup hides the line.
    if (PopupSystem::DisplayingPopup())
        return EndSentence();
    if (const DialogDisplay* const bubble = DialogDisplay::Current(); !bubble || bubble->TextKey() != p_textKey)
        LessonDialogMethods::ShowDialogHero(p_sequence, p_type, p_speaker, p_textKey, p_skipEvent, {}, 0);
}

void LessonGuideMethods::Point(const std::vector<std::string>& p_places)
{
    PointHand(p_places);
    EndSentence();
}

void LessonGuideMethods::WatchFakeReplay()
{
    const auto& replays = Session::Replays();
    const auto staged = std::ranges::find_if(replays, [](const auto& p_each) { return p_each->m_fakeReplay != nullptr; });
    // The copy of the pointer keeps the entry alive during Watch, even if the list of replays
    // changes.
    if (staged != replays.end())
        std::shared_ptr(*staged)->Watch(DefenseLogOrigin::Popup);
}
