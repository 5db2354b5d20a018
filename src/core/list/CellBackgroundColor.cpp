/*
 * Gives a row its background by its position, and sets the highlight only when both background
 * sprites are there.
 */
#include "core/list/CellBackgroundColor.h"

#include "core/look/ColorPalette.h"
#include "engine/ui/Image.h"
#include "engine/ui/widget/Button.h"

void CellBackgroundColor::UpdateWithPosition(int p_position, bool p_highlight)
{
    if (!m_backgroundImage)
        return;
    // With m_darkColorFirst, positions 0, 2, 4 are dark; without it, 1, 3, 5 are.
    const bool dark = (p_position % 2 == 0) == m_darkColorFirst;
    if (!m_darkColorSprite || !m_lightColorSprite)
    {
        m_backgroundImage->m_color = ColorPalette::Get(dark ? "cell.back" : "cell.alt.back");
        return;
    }
    m_backgroundImage->m_sprite = dark ? m_darkColorSprite : m_lightColorSprite;
    if (m_backgroundButton)
        ShowHighlight(p_highlight);
}

void CellBackgroundColor::ShowHighlight(bool p_highlight)
{
    // Reads the background's sprite, so that must be set first. Pressing a highlighted row shows
    // its normal background.
    m_backgroundButton->m_pressedSprite = p_highlight ? m_backgroundImage->m_sprite : m_highlightColorSprite;
    if (m_highlightImage)
        m_highlightImage->m_sprite = p_highlight ? m_highlightColorSprite : m_lightColorSprite;
}
