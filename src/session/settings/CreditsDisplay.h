#pragma once
// Lists the makers of the game from the file texts/credits.json, {"key of a title": ["name", ...]}, in the order of the file.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <glm/vec2.hpp>
#include <string>

class RectTransform;
class Text;
class Value;

class CreditsDisplay : public Component
{
public:
    Ref<RectTransform> m_content; ///< parent of the sections
    glm::vec2 m_gridCellSize{280, 70};
    glm::vec2 m_gridSpacing{40, 0};
    std::string m_font; ///< name of a TypeStyle
    int m_fontSize = 25;
    Color m_titleColor{1, 1, 1, 1};

    void Start() override;

private:
    void InstantiateCredits();
    void AddSection(const std::string& p_titleKey, const Value& p_names);
    Text& AddText(const char* p_name, SceneObject& p_parent, const std::string& p_text) const;

    BOOST_DESCRIBE_CLASS(CreditsDisplay, (Component), (m_content, m_gridCellSize, m_gridSpacing, m_font, m_fontSize, m_titleColor), (), ())
};
