/*
 * Moves the two ends of a selection and edits the text between them. Replace makes the change for
 * Delete too, and leaves the selection empty behind the new text.
 */
#include "engine/ui/text/TextSelection.h"

#include "engine/ui/text/Characters.h"

void TextSelection::MoveTo(std::string_view p_text, std::size_t p_byte, bool p_extend)
{
    // Looking back from one byte further keeps an offset that starts a character and takes one
    // inside a character to its start.
    m_caret = p_byte >= p_text.size() ? p_text.size() : Characters::Previous(p_text, p_byte + 1);
    if (!p_extend)
        m_anchor = m_caret;
}

void TextSelection::Step(std::string_view p_text, bool p_forward, bool p_extend)
{
    if (!IsEmpty() && !p_extend)
        MoveTo(p_text, p_forward ? End() : Start(), false);
    else
        MoveTo(p_text, p_forward ? Characters::Next(p_text, m_caret) : Characters::Previous(p_text, m_caret), p_extend);
}

void TextSelection::Replace(std::string& p_text, std::string_view p_by)
{
    const std::size_t start = Start();
    p_text.replace(start, End() - start, p_by);
    m_caret = m_anchor = start + p_by.size();
}

void TextSelection::Delete(std::string& p_text, bool p_forward)
{
    if (IsEmpty())
        Step(p_text, p_forward, true);
    Replace(p_text, {});
}
