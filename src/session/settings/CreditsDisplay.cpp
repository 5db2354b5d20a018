/*
 * Builds the credits once, when the component starts: the JSON file is read, and each of its
 * entries becomes a section below m_content that stacks a title over a grid of names in two
 * columns. Titles and names are made by the same AddText, so they share font and size and can
 * differ only in colour. Layout components place everything, so no position is computed here.
 */
#include "session/settings/CreditsDisplay.h"

#include "core/language/LanguageManager.h"
#include "engine/content/Assets.h"
#include "engine/object/Json.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"

void CreditsDisplay::Start()
{
    InstantiateCredits();
}

void CreditsDisplay::InstantiateCredits()
{
    const auto text = Assets::ReadText(Assets::Folder() / "texts" / "credits.json");
    // A file that can't be read is parsed as empty text. A result that isn't a dictionary adds no
    // section at all.
    const Value credits = ReadJson(text.value_or("")).m_value;
    if (!m_content || !credits.IsDictionary())
        return;
    for (const auto& [titleKey, names] : credits.Members())
        AddSection(titleKey, names);
}

void CreditsDisplay::AddSection(const std::string& p_titleKey, const Value& p_names)
{
    constexpr float kAbove = 40, kBelowTitle = 20;
    SceneObject& section = SceneObject::Create("Team", &m_content->Owner());
    auto& layout = section.AddComponent<VerticalLayout>();
    layout.m_expandWidth = true;
    layout.m_childAlignment = Alignment::UpperCenter;
    layout.m_padding.m_top = kAbove;
    layout.m_spacing = kBelowTitle;
    // The section takes the height its layout prefers, so a longer list of names makes a taller
    // section.
    section.AddComponent<ContentSizeFitter>().m_vertical = FitMode::Preferred;

    Text& title = AddText("Title", section, Quorvel::LanguageManager::GetStringForKey(p_titleKey));
    // A title with no names below it keeps the default colour of Text.
    if (!p_names.Items().empty())
        title.m_color = m_titleColor;

    SceneObject& names = SceneObject::Create("Grid", &section);
    auto& grid = names.AddComponent<GridLayout>();
    grid.m_cellSize = m_gridCellSize;
    grid.m_spacing = m_gridSpacing;
    grid.m_columns = 2;
    grid.m_childAlignment = Alignment::MiddleCenter;
    for (const Value& name : p_names.Items())
        AddText("Name", names, name.ToText());
}

Text& CreditsDisplay::AddText(const char* p_name, SceneObject& p_parent, const std::string& p_text) const
{
    Text& text = SceneObject::Create(p_name, &p_parent).AddComponent<Text>();
    text.m_text = p_text;
    text.m_font = m_font;
    text.m_fontSize = static_cast<float>(m_fontSize);
    text.m_alignment = Alignment::MiddleCenter;
    text.m_raycastTarget = false;
    return text;
}
