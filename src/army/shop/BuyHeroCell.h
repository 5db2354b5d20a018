#pragma once
// A hero in the shop: locked, still to come, for sale or already recruited.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class Button;
class Image;
class PriceContainer;
class Sprite;
class Text;
class UnitData;

class BuyHeroCell : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup; ///< the hero's card, for OpenDetails
    // All parts are optional.
    Ref<Text> m_textBuy;
    Ref<PriceContainer> m_price;
    Ref<Button> m_button;
    Ref<Image> m_image; ///< the hero's power, or once recruited the hero
    Ref<Image> m_circleImage;
    std::shared_ptr<Sprite> m_circleSpriteNormal, m_circleSpriteLightGray;
    Ref<Image> m_lockedBackground;
    Ref<Image> m_buyBackground;
    std::vector<Ref<SceneObject>> m_activeWhenRecruited;

    void OnEnable() override { UpdateDisplay(); }

    void SetUnitData(const std::shared_ptr<UnitData>& p_unit);
    /// Opens the hero's card. Not needed in a carousel, which handles taps itself.
    void OpenDetails();

private:
    void UpdateDisplay();
    void ShowPictures(bool p_isLocked, bool p_isOwned);
    void ShowOffer(bool p_isLocked);

    std::shared_ptr<UnitData> _unit;

    BOOST_DESCRIBE_CLASS(BuyHeroCell, (Component),
                         (m_popup, m_textBuy, m_price, m_button, m_image, m_circleImage, m_circleSpriteNormal, m_circleSpriteLightGray,
                          m_lockedBackground, m_buyBackground, m_activeWhenRecruited, OpenDetails),
                         (), ())
};
