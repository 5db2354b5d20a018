#pragma once
// The background of a list's row: dark and light by turns, and highlighted for the player or their guild. The list calls UpdateWithPosition
// whenever it fills the row.
//
// Uses the dark and the light sprite, or without these the palette's colours "cell.back" and "cell.alt.back". Highlighting needs the
// sprites, m_backgroundButton and m_highlightImage.
#include "engine/object/Component.h"

#include <memory>

class Button;
class Image;
class Sprite;

class CellBackgroundColor : public Component
{
public:
    Ref<Image> m_backgroundImage, m_highlightImage;
    Ref<Button> m_backgroundButton; ///< optional
    bool m_darkColorFirst = false;  ///< the first row gets m_darkColorSprite or the colour "cell.back"
    std::shared_ptr<Sprite> m_darkColorSprite, m_lightColorSprite, m_highlightColorSprite;

    /// Positions count from 0.
    void UpdateWithPosition(int p_position, bool p_highlight);

private:
    void ShowHighlight(bool p_highlight);

    BOOST_DESCRIBE_CLASS(CellBackgroundColor, (Component),
                         (m_backgroundImage, m_highlightImage, m_backgroundButton, m_darkColorFirst, m_darkColorSprite, m_lightColorSprite,
                          m_highlightColorSprite),
                         (), ())
};
