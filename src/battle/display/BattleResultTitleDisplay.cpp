/*
 * Writes the title of a battle result into its text, if present.
 */
#include "battle/display/BattleResultTitleDisplay.h"

#include "battle/flow/BattleResult.h"
#include "engine/ui/text/Text.h"

void BattleResultTitleDisplay::SetBattleResult(const BattleResult& p_result)
{
    if (m_title)
        m_title->m_text = p_result.Title();
}
