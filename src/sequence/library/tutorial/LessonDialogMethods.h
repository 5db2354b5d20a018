#pragma once
// The heroes' speech bubble and the standing help message. All lines share one bubble, which stays until HideDialog: a line's
// skip event must lead to the next line or there.
#include "sequence/engine/EventName.h"
#include "sequence/tutorial/DialogDisplay.h"

class Sequence;

class LessonDialogMethods
{
public:
    static void ShowDialog(Sequence& p_sequence, DialogType p_type, const std::shared_ptr<UnitData>& p_unit, const std::string& p_textKey,
                           const EventName& p_skipEvent, float p_delay);
    /// The speaker stands in the context. Its "troop" fills "[UNITS]".
    static void ShowDialogContext(Sequence& p_sequence, DialogType p_type, const std::string& p_contextKey, const std::string& p_textKey,
                                  const EventName& p_skipEvent, float p_delay);
    /// The hero of the squad at this place of the army on the screen.
    static void ShowDialogGeneric(Sequence& p_sequence, DialogType p_type, int p_squadPosition, const std::string& p_textKey,
                                  const EventName& p_skipEvent, float p_delay);
    /// The context's "hero" speaks of its "troop"; without both nobody does.
    static void ShowDialogSquad(Sequence& p_sequence, DialogType p_type, const std::string& p_textKey, const EventName& p_skipEvent,
                                float p_delay);
    /// Before or after a boss: the first text whose key begins with "dialog.masterlock3.before.2", for the context's "campaign" 3
    /// and index 2. The rest of the key tells the side and the speaker: ".left.sculptor".
    static void ShowCampaignDialog(Sequence& p_sequence, bool p_after, const std::string& p_indexKey, const EventName& p_skipEvent);
    static void HideDialog(float p_delay);

    static void ShowInfo(const std::string& p_textKey);
    static void HideInfo();

    /// Behind every line; no step itself.
    static void ShowDialogHero(const Sequence& p_sequence, DialogType p_type, const std::shared_ptr<UnitData>& p_speaker,
                               const std::string& p_textKey, const std::string& p_skipEvent,
                               const DialogDisplay::Replacements& p_replacements, float p_delay);

private:
    BOOST_DESCRIBE_CLASS(LessonDialogMethods, (),
                         (ShowDialog, ShowDialogContext, ShowDialogGeneric, ShowDialogSquad, ShowCampaignDialog, HideDialog, ShowInfo,
                          HideInfo),
                         (), ())
};
