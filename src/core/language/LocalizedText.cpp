/*
 * Swaps a text between its key and the words for it. Awake looks the words up, and OnDestroy puts
 * the key back.
 */
#include "core/language/LocalizedText.h"

#include "core/language/LanguageManager.h"

namespace Quorvel
{
void LocalizedText::Awake()
{
    Text::Awake();
    if (m_Localized && !m_text.empty())
        Localize();
}

void LocalizedText::OnDestroy()
{
    RevertKey();
}

void LocalizedText::Localize()
{
    if (!m_Localized)
        return;
    // Keeps the key before the words replace it. A later call, after a change of language, then
    // looks up the key and not the old words.
    if (m_key.empty())
        m_key = m_text;
    m_text = LanguageManager::GetStringForKey(m_key);
    m_isLocalized = true;
}

void LocalizedText::RevertKey()
{
    if (!m_Localized)
        return;
    // Without a stored key, m_text was never replaced here and stays as it is.
    if (!m_key.empty())
        m_text = m_key;
    m_isLocalized = false;
}

void LocalizedText::CopyValuesFromText(const Text* p_copyTextValue)
{
    if (!p_copyTextValue)
        return;
    m_text = p_copyTextValue->m_text;
    m_alignment = p_copyTextValue->m_alignment;
    m_color = p_copyTextValue->m_color;
    m_material = p_copyTextValue->m_material;
    m_font = p_copyTextValue->m_font;
    m_fontSize = p_copyTextValue->m_fontSize;
    m_bestFit = p_copyTextValue->m_bestFit;
    m_maxSize = p_copyTextValue->m_maxSize;
    m_minSize = p_copyTextValue->m_minSize;
    m_richText = p_copyTextValue->m_richText;
}
} // namespace Quorvel
