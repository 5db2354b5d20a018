#pragma once
// One of the player's units, and whether it has the level that a battle requires.
#include "engine/object/Component.h"

#include <memory>

class Image;
class Sprite;
class Text;
class UnitData;

class HeroRequirement : public Component
{
public:
    Ref<Image> m_image;
    Ref<Text> m_level;
    Ref<Image> m_state;
    std::shared_ptr<Sprite> m_valid;
    std::shared_ptr<Sprite> m_invalid;

    /// Without p_hero, shows a squad that the player doesn't have yet.
    void SetHero(const std::shared_ptr<UnitData>& p_hero, int p_levelRequire, bool p_iconHead);

private:
    BOOST_DESCRIBE_CLASS(HeroRequirement, (Component), (m_image, m_level, m_state, m_valid, m_invalid), (), ())
};
