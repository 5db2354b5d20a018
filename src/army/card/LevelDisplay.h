#pragma once
// The level badge of a unit's card. At the unit's highest level it changes its colour and icon.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <memory>
#include <optional>
#include <string>

class Image;
class Sprite;
class Text;
class UnitData;

class LevelDisplay : public Component
{
public:
    // All parts are optional.
    Ref<SceneObject> m_levelRoot;
    Ref<Text> m_level;
    Ref<Image> m_levelIcon;
    std::shared_ptr<Sprite> m_levelIconCompleted;
    Color m_levelColorCompleted{119 / 255.f, 18 / 255.f, 1 / 255.f, 1};
    Ref<Image> m_maxLevelReachedImage;

    /// The unit's level, at least 1: "3", or "Level 3" with p_prefix.
    static std::string LevelText(const std::shared_ptr<UnitData>& p_unit, bool p_prefix);

    /// Null hides the badge.
    void UpdateWithUnit(const std::shared_ptr<UnitData>& p_unit, bool p_prefix);
    void ShowLevel(bool p_show);
    /// False greys the mark of the highest level.
    void SetEnabled(bool p_enabled);

private:
    /// The template's look, for units below their highest level.
    struct PlainLook
    {
        Color m_textColor, m_iconColor;
        std::shared_ptr<Sprite> m_icon;
    };
    const PlainLook& Plain();

    std::optional<PlainLook> _plain;

    BOOST_DESCRIBE_CLASS(LevelDisplay, (Component),
                         (m_levelRoot, m_level, m_levelIcon, m_levelIconCompleted, m_levelColorCompleted, m_maxLevelReachedImage), (), ())
};
