/*
 * Writes one replay's attacker, result and map into whichever labels are present.
 */
#include "plan/log/ReplayDisplay.h"

#include "core/language/LanguageManager.h"
#include "engine/ui/text/Text.h"
#include "plan/replay/Replay.h"
#include "world/Map.h"

void ReplayDisplay::SetReplay(const std::shared_ptr<Replay>& p_recorder)
{
    constexpr Color kBlack{0, 0, 0, 1};
    m_replay = p_recorder;
    // Null is stored, but the labels keep the texts of the replay before.
    if (!m_replay)
        return;
    const auto write = [&](const Ref<Text>& p_label, const std::string& p_text)
    {
        if (!p_label)
            return;
        p_label->m_text = p_text;
        p_label->m_color = kBlack;
    };
    // Only the text is set here; the other two labels are also turned black by the helper above.
    if (m_opponentName)
        m_opponentName->m_text = m_replay->m_userActiveName;
    if (m_outline)
        m_outline->m_color = kBlack;
    write(m_battleResult, m_replay->m_userPassiveWin ? "You win" : "You lose");
    write(m_map, m_replay->m_map ? Quorvel::LanguageManager::GetStringForKey(m_replay->m_map->m_nameKey) : "");
}
