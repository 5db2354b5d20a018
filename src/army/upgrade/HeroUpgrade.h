#pragma once
// A hero in the tent: portrait, level, and time left of the training. A tap opens the hero's training, or the purchase of a hero that
// the player doesn't have.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <memory>

class Image;
class Sprite;
class Text;
class UnitData;
class UnitStock;

class HeroUpgrade : public Component
{
public:
    // All parts are optional.
    Ref<SceneObject> m_levelRoot;
    Ref<Text> m_levelText;
    Ref<SceneObject> m_timeRoot;
    Ref<Text> m_timeLeft;
    Ref<SceneObject> m_comingSoon;
    Ref<Image> m_heroImage;
    Ref<Image> m_circleImage;
    Ref<Image> m_goldCircleImage; ///< shown at the highest level
    Ref<Image> m_evolutionImage;  ///< shown when the player can pay an unlocked level
    std::shared_ptr<Sprite> m_circleSpriteNormal, m_circleSpriteLightGray;
    Ref<Image> m_levelIcon;
    std::shared_ptr<Sprite> m_levelIconCompleted;
    Color m_levelColorCompleted;
    Ref<SceneObject> m_tutoArrow;

    void Update() override { UpdateAvailabityLabel(); }

    void Init(const std::shared_ptr<UnitData>& p_hero);
    void UpdateAvailabityLabel();
    /// Called by a tap.
    void Upgrade();
    /// Opens the hero's training. Selects the running line, if there is one.
    static void ShowHeroUpgradePopup(const std::shared_ptr<UnitData>& p_hero);

private:
    void ShowLevel();
    void ShowRings();

    std::shared_ptr<UnitData> _unit;
    std::shared_ptr<UnitStock> _stock;
    bool _available = false; ///< owned and released

    BOOST_DESCRIBE_CLASS(HeroUpgrade, (Component),
                         (m_levelRoot, m_levelText, m_timeRoot, m_timeLeft, m_comingSoon, m_heroImage, m_circleImage, m_goldCircleImage,
                          m_evolutionImage, m_circleSpriteNormal, m_circleSpriteLightGray, m_levelIcon, m_levelIconCompleted,
                          m_levelColorCompleted, m_tutoArrow, Upgrade),
                         (), ())
};
