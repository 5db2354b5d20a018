/*
 * Shows and hides the speech bubble and the help text of lessons. The dialog functions differ in
 * where they find the speaker, the text key and the replacements: in their parameters, the
 * context, the army or the current stage. They all end in ShowDialogHero, which reuses the current
 * bubble or makes one, and hands it everything. A new dialog therefore takes over a bubble that is
 * already there.
 */
#include "sequence/library/tutorial/LessonDialogMethods.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "core/language/LanguageManager.h"
#include "engine/object/World.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "world/PVEStageData.h"

#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/split.hpp>

namespace
{
/// The plural name of the context's "troop", for "[UNITS]" in the text.
DialogDisplay::Replacements TroopName(const Dictionary& p_context)
{
    const auto troop = Script::Entry(p_context, "troop").As<UnitData>();
    // The callers check that "troop" exists, so this catches an entry of the wrong kind.
    if (!troop)
        Script::Fail("a troop", "troop");
    return {{"[UNITS]", troop->LocalizedNamePlural()}};
}
} // namespace

void LessonDialogMethods::ShowDialogHero(const Sequence& p_sequence, DialogType p_type, const std::shared_ptr<UnitData>& p_speaker,
                                         const std::string& p_textKey, const std::string& p_skipEvent,
                                         const DialogDisplay::Replacements& p_replacements, float p_delay)
{
    DialogDisplay* bubble = DialogDisplay::Current();
    // The original is copied only when there is no bubble yet. If there is no original either,
    // bubble stays null and no dialog appears.
    if (const auto& original = GlobalDataManager::Data().m_dialog; !bubble && original)
    {
        SceneObject& object = Instantiate(*original);
        object.SetName(DialogDisplay::kName);
        bubble = object.GetComponent<DialogDisplay>();
    }
    if (bubble)
        bubble->SetDialog(p_sequence.Agent(), p_type, p_textKey, p_speaker, p_skipEvent, p_replacements, p_delay);
}

void LessonDialogMethods::ShowDialog(Sequence& p_sequence, DialogType p_type, const std::shared_ptr<UnitData>& p_unit,
                                     const std::string& p_textKey, const EventName& p_skipEvent, float p_delay)
{
    ShowDialogHero(p_sequence, p_type, p_unit, p_textKey, p_skipEvent, {}, p_delay);
}

void LessonDialogMethods::ShowDialogContext(Sequence& p_sequence, DialogType p_type, const std::string& p_contextKey,
                                            const std::string& p_textKey, const EventName& p_skipEvent, float p_delay)
{
    const Dictionary& context = *p_sequence.m_context;
    const auto speaker = Script::Entry(context, p_contextKey).As<UnitData>();
    // Without a speaker nothing is shown, unlike in ShowDialog, which passes an empty p_unit on.
    if (!speaker)
        return;
    const auto replacements = context.Has("troop") ? TroopName(context) : DialogDisplay::Replacements();
    ShowDialogHero(p_sequence, p_type, speaker, p_textKey, p_skipEvent, replacements, p_delay);
}

void LessonDialogMethods::ShowDialogGeneric(Sequence& p_sequence, DialogType p_type, int p_squadPosition, const std::string& p_textKey,
                                            const EventName& p_skipEvent, float p_delay)
{
    const std::shared_ptr<Army> army = Session::UserArmy();
    // The position is a place in m_squads, not a squad's m_index. With 3 squads, 0 to 2 are valid;
    // for -1 or 3 the speaker is empty, but the dialog is still requested.
    const bool isThere = army && p_squadPosition >= 0 && p_squadPosition < static_cast<int>(army->m_squads.size());
    const auto speaker = isThere ? army->m_squads[static_cast<std::size_t>(p_squadPosition)]->m_hero : nullptr;
    ShowDialogHero(p_sequence, p_type, speaker, p_textKey, p_skipEvent, {}, p_delay);
}

void LessonDialogMethods::ShowDialogSquad(Sequence& p_sequence, DialogType p_type, const std::string& p_textKey,
                                          const EventName& p_skipEvent, float p_delay)
{
    const Dictionary& context = *p_sequence.m_context;
    // Both entries must exist, or nothing is shown. TroopName throws if "troop" is there but holds
    // something else.
    if (context.Has("troop") && context.Has("hero"))
        ShowDialogHero(p_sequence, p_type, Script::Entry(context, "hero").As<UnitData>(), p_textKey, p_skipEvent, TroopName(context),
                       p_delay);
}

void LessonDialogMethods::ShowCampaignDialog(Sequence& p_sequence, bool p_after, const std::string& p_indexKey,
                                             const EventName& p_skipEvent)
{
    const auto stage = Session::PVEStageDataCurrent();
    const Dictionary& context = *p_sequence.m_context;
    // Until the tutorial is done, any current stage passes; afterwards only campaign stages do.
    if (!stage || (Session::UserCurrent()->IsTutorialDone() && !stage->IsCampaign()) || !context.Has(p_indexKey) ||
        !context.Has("campaign"))
        return;

    const std::string boss = "dialog.masterlock" + Script::Entry(context, "campaign").ToText();
    // For campaign 3, index 2 and p_after false, this looks for a key that starts with
    // "dialog.masterlock3.before.2".
    const auto key = Quorvel::LanguageManager::GetKeyStartingWith(boss + (p_after ? ".after." : ".before.") +
                                                                  Script::Entry(context, p_indexKey).ToText());
    std::vector<std::string> parts;
    if (key)
        boost::split(parts, *key, boost::is_any_of("."));
    // Without a key, parts stays empty and the call ends here, so key has a value below. The last
    // two parts give side and speaker: a key ending in ".left.knight" puts the unit
    // "unit.knight.name" on the left. Any other word than "left" means the right side.
    if (parts.size() < 2)
        return;
    const DialogType side = parts[parts.size() - 2] == "left" ? DialogType::Left : DialogType::Right;
    ShowDialogHero(p_sequence, side, Session::FindUnit("unit." + parts.back() + ".name"), *key, p_skipEvent, {}, 0);
    // Must follow ShowDialogHero, which may only just have made the bubble. Only a speaker on the
    // right gets the boss's name.
    if (DialogDisplay* const bubble = side == DialogType::Right ? DialogDisplay::Current() : nullptr)
        bubble->NameEnemy(boss + ".name");
}

void LessonDialogMethods::HideDialog(float p_delay)
{
    if (DialogDisplay* const bubble = DialogDisplay::Current())
        bubble->Hide(p_delay);
}

// --- Help ---

void LessonDialogMethods::ShowInfo(const std::string& p_textKey)
{
    Tutorial::DisplayInfo(p_textKey, true, {}, false, false);
}

void LessonDialogMethods::HideInfo()
{
    // Finds the help by its object name; if no such object exists, nothing happens.
    if (SceneObject* const info = World::Current().Find("HelpInfo"))
        Destroy(info);
}
