/*
 * Turns SVG text into a picture with a size, borders and the palette's colours. Load() reads a
 * file and hands its text to FromSvg(), which parses it just for the root's attributes and keeps
 * the text itself for drawing. Missing() takes the same path with a built-in text.
 * UnsupportedFeatures() stands apart: it inspects a text and touches no sprite.
 */
#include "engine/ui/Sprite.h"

#include "engine/content/Assets.h"
#include "engine/object/NumberText.h"
#include "engine/platform/Log.h"
#include "engine/render/Palette.h"

#include <array>
#include <pugixml.hpp>

namespace
{
/// Four numbers; 0 for those that the text lacks.
std::vector<float> ReadNumbers(std::string_view p_text)
{
    std::vector<float> numbers = NumbersIn(p_text);
    // Fills up with zeros and cuts off what is beyond four, so that callers may index 0 to 3
    // unchecked.
    numbers.resize(4);
    return numbers;
}

/// Replaces each var(--name) by the palette's colour of that name, without its alpha.
std::string WithPalette(std::string_view p_svg)
{
    constexpr std::string_view kOpening = "var(--";
    std::string text;
    for (std::size_t at = 0;;)
    {
        const std::size_t next = p_svg.find(kOpening, at);
        // Without a further opening, next is npos, and substr() shortens the huge length to what
        // is left: the tail is copied before the return.
        text += p_svg.substr(at, next - at);
        const std::size_t end = p_svg.find(')', next);
        if (next == std::string_view::npos || end == std::string_view::npos)
            return text;
        const std::size_t name = next + kOpening.size();
        text += Palette::Get(p_svg.substr(name, end - name)).WithAlpha(1).ToText();
        at = end + 1;
    }
}
} // namespace

std::shared_ptr<Sprite> Sprite::FromSvg(std::string_view p_name, std::string_view p_svg)
{
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(p_svg.data(), p_svg.size());
    // After a failed parse this may be an empty node. Its attributes are empty, too, and read as
    // 0.
    const pugi::xml_node root = document.child("svg");
    auto sprite = std::make_shared<Sprite>();
    sprite->m_size = {ReadNumbers(root.attribute("width").value())[0], ReadNumbers(root.attribute("height").value())[0]};
    if (sprite->m_size.x <= 0 || sprite->m_size.y <= 0)
    {
        // One missing side is enough to take both from here: "0 0 64 32" gives 64 by 32.
        const auto viewBox = ReadNumbers(root.attribute("viewBox").value());
        sprite->m_size = {viewBox[2], viewBox[3]};
    }
    // The negated "greater than" turns away NaN as well.
    if (!result || !(sprite->m_size.x > 0 && sprite->m_size.y > 0))
    {
        Log::Error("The picture {} can't be read: {}", p_name, result ? "it has no width and height" : result.description());
        return nullptr;
    }
    const auto border = ReadNumbers(root.attribute("data-border").value());
    sprite->m_border = {border[0], border[1], border[2], border[3]};
    // The colours are fixed here: a later change of the palette doesn't reach this sprite.
    sprite->m_svg = WithPalette(p_svg);
    return sprite;
}

std::shared_ptr<Asset> Sprite::Load(const std::filesystem::path& p_file)
{
    const auto text = Assets::ReadText(p_file);
    return text ? FromSvg(p_file.string(), *text) : nullptr;
}

std::shared_ptr<Sprite> Sprite::Missing()
{
    static const std::shared_ptr<Sprite> missing = FromSvg("Missing", R"(<svg xmlns="http://www.w3.org/2000/svg" width="32" height="32">
<rect width="32" height="32" fill="#ff00ff"/><path d="M4 4 L28 28 M28 4 L4 28" stroke="#ffffff" stroke-width="4"/></svg>)");
    return missing;
}

std::vector<std::string> Sprite::UnsupportedFeatures(std::string_view p_svg)
{
    constexpr std::array kElements{"use", "text", "clipPath", "mask", "filter", "image", "style", "symbol", "pattern"};
    std::vector<std::string> found;
    pugi::xml_document document;
    document.load_buffer(p_svg.data(), p_svg.size());
    // local-name() ignores prefixes, so that svg:use is found like use, at any depth.
    for (const char* element : kElements)
        if (document.select_node(fmt::format("//*[local-name()='{}']", element).c_str()))
            found.emplace_back(element);
    if (p_svg.find("rgba(") != std::string_view::npos)
        found.emplace_back("rgba()");
    return found;
}
