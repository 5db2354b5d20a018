/*
 * Fills in its text once, at Start, and leaves it as it was if the stage, the army or the text
 * component is missing.
 */
#include "world/attack/NextSquadText.h"

#include "army/Army.h"
#include "core/language/LanguageManager.h"
#include "engine/ui/text/Text.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/CampaignStage.h"

using Quorvel::LanguageManager;

void NextSquadText::Start()
{
    const User& user = *Session::UserCurrent();
    const auto& army = user.ActiveArmy();
    const auto stage = CampaignStage::NextStageUnlockingSquad();
    Text* const text = GetComponent<Text>();
    // With three turtles unlocked, an army of three squads gets the stage's name; with two squads
    // the text stays.
    if (text && stage && army && static_cast<int>(army->m_squads.size()) >= user.NbTurtleUnlocked())
        text->m_text =
            LanguageManager::GetStringForKey("battlepopup.alert.stage", {{"[STAGE]", LanguageManager::GetStringForKey(stage->m_nameKey)}});
}
