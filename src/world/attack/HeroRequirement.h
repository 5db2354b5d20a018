#pragma once
// One of the player's units against the level that a battle asks for.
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

    /// Without a unit: a squad that the player doesn't have yet.
    void SetHero(const std::shared_ptr<UnitData>& p_hero, int p_levelRequire, bool p_iconHead);

private:
    BOOST_DESCRIBE_CLASS(HeroRequirement, (Component), (m_image, m_level, m_state, m_valid, m_invalid), (), ())
};
