#pragma once
// Functions for the heroes' speech bubble and the help message. All lines share one bubble, which stays until a step hides it: a line's
// skip event must lead to the next line or to HideDialog.
#include "sequence/engine/EventName.h"
#include "sequence/tutorial/DialogDisplay.h"

class Sequence;

class LessonDialogMethods
{
public:
    static void ShowDialog(Sequence& p_sequence, DialogType p_type, const std::shared_ptr<UnitData>& p_unit, const std::string& p_textKey,
                           const EventName& p_skipEvent, float p_delay);
    /// Takes the speaker from the context. The context's "troop" replaces "[UNITS]" in the text.
    static void ShowDialogContext(Sequence& p_sequence, DialogType p_type, const std::string& p_contextKey, const std::string& p_textKey,
                                  const EventName& p_skipEvent, float p_delay);
    /// The speaker is the hero of the squad at this position in Session::UserArmy.
    static void ShowDialogGeneric(Sequence& p_sequence, DialogType p_type, int p_squadPosition, const std::string& p_textKey,
                                  const EventName& p_skipEvent, float p_delay);
    /// Like ShowDialogContext with the key "hero". Does nothing unless the context has a "hero" and a "troop".
    static void ShowDialogSquad(Sequence& p_sequence, DialogType p_type, const std::string& p_textKey, const EventName& p_skipEvent,
                                float p_delay);
    /// Shows a line before or after the battle with a boss. For "campaign" 3 and index 2 in the context, it is the first text whose key
    /// begins with "dialog.masterlock3.before.2". The rest of the key names the side and the speaker: ".left.sculptor".
    static void ShowCampaignDialog(Sequence& p_sequence, bool p_after, const std::string& p_indexKey, const EventName& p_skipEvent);
    static void HideDialog(float p_delay);

    static void ShowInfo(const std::string& p_textKey);
    static void HideInfo();

    /// Shows a line, in a new bubble when there is none. Sequences can't call it.
    static void ShowDialogHero(const Sequence& p_sequence, DialogType p_type, const std::shared_ptr<UnitData>& p_speaker,
                               const std::string& p_textKey, const std::string& p_skipEvent,
                               const DialogDisplay::Replacements& p_replacements, float p_delay);

private:
    BOOST_DESCRIBE_CLASS(LessonDialogMethods, (),
                         (ShowDialog, ShowDialogContext, ShowDialogGeneric, ShowDialogSquad, ShowCampaignDialog, HideDialog, ShowInfo,
                          HideInfo),
                         (), ())
};
