#pragma once
// Finds texts that a player can't read well, such as those that are too small, leave their rectangle, lie over each other or show a
// placeholder.
#include "economy/PriceContainer.h"
#include "engine/object/SceneObject.h"
#include "engine/render/Graphics.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Mask.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/ScrollView.h"

#include <algorithm>
#include <fmt/format.h>
#include <regex>

namespace TextFaults
{
/// The rectangle of the letters, in pixels.
inline Rect Letters(const Text& p_text)
{
    const auto* const rect = p_text.GetComponent<RectTransform>();
    const Rect local = rect->LocalRect(), screen = rect->ScreenRect();
    glm::vec2 min(1e9f), max(-1e9f);
    for (const TextLine& line : p_text.Layout().m_lines)
    {
        min = glm::min(min, {line.m_left, line.m_bottom});
        max = glm::max(max, {line.m_left + line.m_width, line.m_bottom + line.m_height});
    }
    const glm::vec2 scale = screen.m_size / glm::max(local.m_size, glm::vec2(1e-3f));
    return {screen.m_min + (min - local.m_min) * scale, (max - min) * scale};
}

/// The part of the letters that the mask of a list leaves visible.
inline Rect Seen(const Text& p_text)
{
    Rect letters = Letters(p_text);
    if (const auto* const mask = p_text.Owner().GetComponentInParent<Mask>())
    {
        const Rect view = mask->GetComponent<RectTransform>()->ScreenRect();
        const glm::vec2 min = glm::max(letters.m_min, view.m_min);
        letters = {min, glm::min(letters.Max(), view.Max()) - min};
    }
    return letters;
}

inline bool Overlap(const Rect& p_a, const Rect& p_b)
{
    const glm::vec2 shared = glm::min(p_a.Max(), p_b.Max()) - glm::max(p_a.m_min, p_b.m_min);
    // The empty space around the letters may overlap.
    const float height = std::min(p_a.Height(), p_b.Height());
    if (height <= 0)
        return false;
    return shared.x > height * 0.2f && shared.y > height * 0.3f;
}

inline std::string FaultOf(const Text& p_text)
{
    static const std::regex placeholder(R"(\[[A-Z0-9_ ]+\])"), key(R"([a-z0-9_]+(\.[a-zA-Z0-9_]+)+)");
    if (std::regex_search(p_text.m_text, placeholder))
        return "has an open placeholder";
    if (std::regex_match(p_text.m_text, key))
        return "shows its key";
    const TextLayout& layout = p_text.Layout();
    const glm::vec2 room = p_text.GetComponent<RectTransform>()->Size();
    if (layout.m_brokeWord)
        return "breaks a word";
    if (layout.m_size.x > room.x + 1 || layout.m_size.y > room.y * 1.1f + 4)
        return fmt::format("needs {:.0f}x{:.0f} and has {:.0f}x{:.0f}", layout.m_size.x, layout.m_size.y, room.x, room.y);
    constexpr float kSmallest = 16; // a phone's screen is 720 units or 7 centimetres high
    if (layout.m_fontSize < kSmallest)
        return fmt::format("is written as small as {:.0f}", layout.m_fontSize);
    constexpr float kLeastPrice = 0.7f; // share of the usual size; smaller prices look wrong beside others
    if (p_text.m_bestFit && layout.m_fontSize < kLeastPrice * p_text.m_maxSize && p_text.Owner().GetComponentInParent<PriceContainer>())
        return fmt::format("is a price that has shrunk from {:.0f} to {:.0f}", p_text.m_maxSize, layout.m_fontSize);
    const Rect letters = Letters(p_text);
    const glm::vec2 screen = Graphics::Size();
    const bool scrolls = p_text.Owner().GetComponentInParent<ScrollView>();
    if (!scrolls && (letters.m_min.x < 0 || letters.m_min.y < 0 || letters.Max().x > screen.x || letters.Max().y > screen.y))
        return "leaves the screen";
    return "";
}

/// Describes the texts in p_root that have a fault; empty when there are none.
inline std::vector<std::string> In(const SceneObject& p_root)
{
    std::vector<std::string> faults;
    std::vector<std::shared_ptr<Text>> texts = p_root.GetComponentsInChildren<Text>();
    std::erase_if(texts, [](const auto& p_text) { return p_text->m_text.empty() || !p_text->IsRunning() || p_text->m_color.a == 0; });
    for (std::size_t i = 0; i < texts.size(); ++i)
    {
        if (const std::string fault = FaultOf(*texts[i]); !fault.empty())
            faults.push_back(fmt::format("{} \"{}\" {}", texts[i]->Owner().Path(), texts[i]->m_text, fault));
        for (std::size_t j = 0; j < i; ++j)
            if (Overlap(Seen(*texts[i]), Seen(*texts[j])))
                faults.push_back(fmt::format("{} \"{}\" lies over \"{}\"", texts[i]->Owner().Path(), texts[i]->m_text, texts[j]->m_text));
    }
    return faults;
}
} // namespace TextFaults
