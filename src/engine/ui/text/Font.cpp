#include "engine/ui/text/Font.h"

#include "engine/platform/Log.h"
#include "engine/ui/Style.h"

#include <SDL2/SDL_ttf.h>
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include <map>
#include <set>
#include <string>
#include <tuple>
#include FT_FREETYPE_H
#include FT_TRUETYPE_TABLES_H

namespace
{
/// Pixels; so large that rounding to whole pixels doesn't matter.
constexpr int kMeasuringSize = 256;

struct FontFile
{
    std::string m_path;
    int m_index = 0;
    bool m_isAsked = false; ///< of the family that was asked for, not a substitute
};

FontFile FindFile(const std::string& p_family, const std::string& p_weight)
{
#if __has_feature(address_sanitizer)
    // Else the leak checker reports the library's settings. Players' builds keep them: where Wayland's window frames use the library too,
    // freeing them ends the game with an abort.
    [[maybe_unused]] static const int registered = std::atexit(&FcFini);
#endif
    FontFile file;
    FcPattern* const pattern = FcPatternCreate();
    FcPatternAddString(pattern, FC_FAMILY, reinterpret_cast<const FcChar8*>(p_family.c_str()));
    FcPatternAddString(pattern, FC_STYLE, reinterpret_cast<const FcChar8*>(p_weight.c_str()));
    FcPatternAddBool(pattern, FC_SCALABLE, FcTrue);
    FcConfigSubstitute(nullptr, pattern, FcMatchPattern);
    FcDefaultSubstitute(pattern);
    FcResult result = FcResultNoMatch;
    if (FcPattern* const match = FcFontMatch(nullptr, pattern, &result))
    {
        FcChar8* text = nullptr;
        if (FcPatternGetString(match, FC_FILE, 0, &text) == FcResultMatch)
            file.m_path = reinterpret_cast<const char*>(text);
        FcPatternGetInteger(match, FC_INDEX, 0, &file.m_index);
        for (int i = 0; FcPatternGetString(match, FC_FAMILY, i, &text) == FcResultMatch; ++i)
            file.m_isAsked = file.m_isAsked || p_family == reinterpret_cast<const char*>(text);
        FcPatternDestroy(match);
    }
    FcPatternDestroy(pattern);
    return file;
}

/// How far letters reach above and below the base line, as shares of the font's size. SDL_ttf would take another pair of lengths from some
/// files. In newer ones of Lato, that pair includes the gap between lines, and texts in tight boxes would become a fifth smaller.
std::pair<float, float> ReadHeights(const FontFile& p_file)
{
    std::pair<float, float> heights(0.8f, 0.2f);
    FT_Library library = nullptr;
    FT_Init_FreeType(&library);
    if (FT_Face face; FT_New_Face(library, p_file.m_path.c_str(), p_file.m_index, &face) == 0)
    {
        const auto share = [face](int p_length) // in whole pixels, like all measures
        { return std::ceil(static_cast<float>(p_length * kMeasuringSize) / face->units_per_EM) / kMeasuringSize; };
        if (const auto* const table = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2)))
            heights = {share(table->sTypoAscender), -share(table->sTypoDescender)};
    }
    FT_Done_FreeType(library); // closes the file, too
    return heights;
}
} // namespace

struct Font::Face
{
    explicit Face(const FontFile& p_file)
        : m_measuring(TTF_OpenFontIndex(p_file.m_path.c_str(), kMeasuringSize, p_file.m_index)),
          m_drawing(TTF_OpenFontIndex(p_file.m_path.c_str(), kMeasuringSize, p_file.m_index))
    {
        if (m_drawing)
            TTF_SetFontHinting(m_drawing, TTF_HINTING_LIGHT);
        if (m_measuring)
            TTF_SetFontHinting(m_measuring, TTF_HINTING_NONE);
    }
    ~Face()
    {
        TTF_CloseFont(m_measuring);
        TTF_CloseFont(m_drawing);
    }
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;

    /// Pixels by which the right letter stands further from the left one; mostly negative.
    int Kerning(char32_t p_left, char32_t p_right)
    {
        if (!m_kernsOnlyTexts || std::max(p_left, p_right) > 0xFFFF) // WidthOfPair takes 16 bits
            return TTF_GetFontKerningSizeGlyphs32(m_measuring, p_left, p_right);
        const auto [found, isNew] = _kernings.try_emplace({p_left, p_right}, 0);
        if (isNew)
            found->second = WidthOfPair(p_left, p_right, true) - WidthOfPair(p_left, p_right, false);
        return found->second;
    }

    TTF_Font* m_measuring;
    TTF_Font* m_drawing;
    bool m_kernsOnlyTexts = false; ///< the file lacks the table that SDL_ttf reads for two letters, but has the one for whole texts

private:
    int WidthOfPair(char32_t p_left, char32_t p_right, bool p_kerning) const
    {
        const Uint16 text[] = {static_cast<Uint16>(p_left), static_cast<Uint16>(p_right), 0};
        int width = 0;
        TTF_SetFontKerning(m_measuring, p_kerning);
        TTF_SizeUNICODE(m_measuring, text, &width, nullptr);
        return width;
    }

    std::map<std::pair<char32_t, char32_t>, int> _kernings; ///< only with m_kernsOnlyTexts, because measuring takes long
};

Font::~Font() = default;

const Font& Font::Find(std::string_view p_type, bool p_bold)
{
    // Never destroyed: laid-out texts point to their fonts.
    static auto& fonts = *new std::map<std::pair<std::string, bool>, std::unique_ptr<Font>, std::less<>>;
    const std::pair<std::string, bool> key(p_type, p_bold);
    if (const auto found = fonts.find(key); found != fonts.end())
        return *found->second;
    if (!TTF_WasInit())
        TTF_Init();

    std::unique_ptr<Font> font(new Font);
    const TypeStyle& type = Style::Current().FindType(p_type);
    for (const std::string& family : type.m_families)
    {
        const FontFile file = FindFile(family, p_bold ? type.m_boldWeight : type.m_weight);
        static std::set<std::string> missing;
        if (!file.m_isAsked && missing.insert(family).second)
            Log::Warning("The font \"{}\" is not installed; {}", family,
                         file.m_path.empty() ? "texts stay empty" : "another one stands in");
        if (auto face = std::make_unique<Face>(file); face->m_measuring && face->m_drawing)
        {
            if (font->_faces.empty())
                std::tie(font->_ascent, font->_descent) = ReadHeights(file);
            // Newer files of Lato need this. Comfortaa's would, too, but titles have always been drawn without kerning.
            face->m_kernsOnlyTexts = family == "Lato" && face->Kerning(U'T', U'o') == 0;
            font->_faces.push_back(std::move(face));
        }
    }
    return *fonts.emplace(key, std::move(font)).first->second;
}

Font::Face* Font::FaceFor(char32_t p_character) const
{
    for (const auto& face : _faces)
        if (TTF_GlyphIsProvided32(face->m_measuring, p_character))
            return face.get();
    return _faces.empty() ? nullptr : _faces.front().get();
}

float Font::Advance(char32_t p_character) const
{
    const auto [found, isNew] = _advances.try_emplace(p_character, 0.5f);
    if (isNew)
        if (const Face* const face = FaceFor(p_character))
        {
            int advance = 0;
            TTF_GlyphMetrics32(face->m_measuring, p_character, nullptr, nullptr, nullptr, nullptr, &advance);
            found->second = static_cast<float>(advance) / kMeasuringSize;
        }
    return found->second;
}

float Font::Kerning(char32_t p_left, char32_t p_right) const
{
    Face* const face = FaceFor(p_left);
    if (!face || face != FaceFor(p_right))
        return 0;
    return static_cast<float>(face->Kerning(p_left, p_right)) / kMeasuringSize;
}

Font::Drawing Font::Draw(char32_t p_character, int p_pixelSize, int p_outline) const
{
    Drawing drawing;
    const Face* const face = FaceFor(p_character);
    if (!face)
        return drawing;
    TTF_Font* const font = face->m_drawing;
    TTF_SetFontOutline(font, 0);
    TTF_SetFontSize(font, p_pixelSize);
    int left = 0, right = 0, top = 0;
    if (TTF_GlyphMetrics32(font, p_character, &left, &right, nullptr, &top, nullptr) != 0 || right <= left)
        return drawing;
    const int ascent = TTF_FontAscent(font); // read first, because the outline enlarges it
    TTF_SetFontOutline(font, p_outline);
    SDL_Surface* const surface = TTF_RenderGlyph32_Blended(font, p_character, {255, 255, 255, 255});
    if (!surface)
        return drawing;
    // The surface is as high as the font, higher for letters that stick out, and starts at the pen or left of it.
    drawing.m_width = surface->w;
    drawing.m_height = surface->h;
    drawing.m_offset = {std::min(left, 0) - p_outline, std::max(ascent, top) + p_outline};
    drawing.m_pixels.reserve(static_cast<std::size_t>(surface->w * surface->h));
    for (int y = 0; y < surface->h; ++y)
    {
        const auto* const row = reinterpret_cast<const std::uint32_t*>(static_cast<const char*>(surface->pixels) + y * surface->pitch);
        std::transform(row, row + surface->w, std::back_inserter(drawing.m_pixels),
                       [](std::uint32_t p_pixel) { return static_cast<std::uint8_t>(p_pixel >> 24); });
    }
    SDL_FreeSurface(surface);
    return drawing;
}
