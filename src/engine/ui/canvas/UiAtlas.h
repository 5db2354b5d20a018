#pragma once
// The one texture that holds all sprites and letters of the interface, so that a canvas can be one draw.
//
// A picture is added when a mesh first needs it, drawn at about the size that it has on the screen. A full atlas is emptied, and doubled up
// to a limit. Then its generation rises, and all older meshes must be built again. Colours are premultiplied.
#include "engine/ui/Rect.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <unordered_map>
#include <vector>

class Font;
class Sprite;
class Texture;

class UiAtlas
{
public:
    static UiAtlas& Get();

    struct Glyph
    {
        Rect m_uv;
        glm::vec2 m_size{0};   ///< pixels; 0 when empty
        glm::vec2 m_offset{0}; ///< from the pen to the lower left corner, in pixels
    };
    Glyph FindGlyph(const Font& p_font, char32_t p_character, int p_pixelSize, int p_outline);
    /// Texture coordinates of the sprite, drawn for this size in pixels.
    Rect FindSprite(const std::shared_ptr<Sprite>& p_sprite, const glm::vec2& p_pixelSize);
    /// A point in plain white, for rectangles without a picture.
    const Rect& White() const { return _white; }

    const Texture& GetTexture() const { return *_texture; }
    unsigned Generation() const { return _generation; }

private:
    struct Shelf
    {
        int m_top = 0, m_height = 0, m_used = 0;
    };

    UiAtlas();
    void Restart();
    /// Adds a picture; empties a full atlas first. Up to kLargestPicture on each side it always fits.
    Rect Add(int p_width, int p_height, const std::vector<std::uint32_t>& p_pixels);
    Shelf* FindShelf(int p_width, int p_height);

    std::shared_ptr<Texture> _texture;
    int _size = 0;
    Rect _white;
    std::vector<Shelf> _shelves;
    std::unordered_map<std::uint64_t, Glyph> _glyphs;
    std::unordered_map<std::uint64_t, Rect> _sprites;
    std::vector<std::shared_ptr<Sprite>> _heldSprites; ///< kept, because their addresses are in the keys
    unsigned _generation = 0;
};
