#pragma once
// A hero of the tent: his portrait, his level, how long he still trains. A tap opens his training, or offers him to a player who
// doesn't have him.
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
    // All may be absent.
    Ref<SceneObject> m_levelRoot;
    Ref<Text> m_levelText;
    Ref<SceneObject> m_timeRoot;
    Ref<Text> m_timeLeft;
    Ref<SceneObject> m_comingSoon;
    Ref<Image> m_heroImage;
    Ref<Image> m_circleImage;
    Ref<Image> m_goldCircleImage; ///< at the highest level
    Ref<Image> m_evolutionImage;  ///< he can learn something now
    std::shared_ptr<Sprite> m_circleSpriteNormal, m_circleSpriteLightGray;
    Ref<Image> m_levelIcon;
    std::shared_ptr<Sprite> m_levelIconCompleted;
    Color m_levelColorCompleted;
    Ref<SceneObject> m_tutoArrow;

    void Update() override { UpdateAvailabityLabel(); }

    void Init(const std::shared_ptr<UnitData>& p_hero);
    void UpdateAvailabityLabel();
    /// Bound to the tap.
    void Upgrade();
    /// With the line that he trains already open.
    static void ShowHeroUpgradePopup(const std::shared_ptr<UnitData>& p_hero);

private:
    void ShowLevel();
    void ShowRings();

    std::shared_ptr<UnitData> _unit;
    std::shared_ptr<UnitStock> _stock;
    bool _available = false; ///< owned, and no longer to come

    BOOST_DESCRIBE_CLASS(HeroUpgrade, (Component),
                         (m_levelRoot, m_levelText, m_timeRoot, m_timeLeft, m_comingSoon, m_heroImage, m_circleImage, m_goldCircleImage,
                          m_evolutionImage, m_circleSpriteNormal, m_circleSpriteLightGray, m_levelIcon, m_levelIconCompleted,
                          m_levelColorCompleted, m_tutoArrow, Upgrade),
                         (), ())
};
