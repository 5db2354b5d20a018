#pragma once
// The caret and the selection in an edited text, as byte offsets.
#include <string>
#include <string_view>

struct TextSelection
{
    std::size_t m_caret = 0;
    std::size_t m_anchor = 0; ///< where the selection began; the caret itself when nothing is selected

    bool IsEmpty() const { return m_caret == m_anchor; }
    std::size_t Start() const { return m_caret < m_anchor ? m_caret : m_anchor; }
    std::size_t End() const { return m_caret < m_anchor ? m_anchor : m_caret; }
    std::string_view In(std::string_view p_text) const { return p_text.substr(Start(), End() - Start()); }

    /// Moves the caret; p_extend keeps the anchor.
    void MoveTo(std::string_view p_text, std::size_t p_byte, bool p_extend);
    /// Moves the caret by one character. Without p_extend, a selection collapses to its end on that side instead.
    void Step(std::string_view p_text, bool p_forward, bool p_extend);
    /// Puts a text in place of the selection, and the caret after it.
    void Replace(std::string& p_text, std::string_view p_by);
    /// Deletes the selection, or else the character after or before the caret.
    void Delete(std::string& p_text, bool p_forward);
};
