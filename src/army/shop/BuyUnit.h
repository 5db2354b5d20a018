#pragma once
// Recruits the hero that its popup shows. The hero shop and the hero tent open this popup.
//
// The hero joins without waiting for the server's reply. In the two lessons of the shop, the game gives the crystals, and the request that
// completes the lesson names the hero. During such a lesson the hero is also free in the tent.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class CampaignStage;
class Image;
class Sprite;
class Text;
class UnitData;

class BuyUnit : public Component
{
public:
    // All parts are optional.
    Ref<SceneObject> m_button; ///< hidden until Init, which shows it for a hero that the player doesn't own
    Ref<Text> m_buttonLabel;
    Ref<Text> m_price; ///< the price on the hero's card
    Ref<Image> m_buttonBackground;
    std::vector<Ref<SceneObject>> m_unlocked; ///< shown for an unlocked hero, and for all during the tutorial
    std::vector<Ref<SceneObject>> m_locked;   ///< shown when m_unlocked isn't

    void Awake() override;

    void Init(const std::shared_ptr<UnitData>& p_unit);
    /// Called by the button.
    void Buy();

    /// Opens a popup from this template, with the hero's card.
    static void Open(const std::shared_ptr<SceneObject>& p_popup, const std::shared_ptr<UnitData>& p_unit);

private:
    void ShowButton();
    void ShowErrorUnlockStage(const CampaignStage& p_stage) const;
    void AskForPremium(int p_price);
    void ConfirmBuy();
    void TellServer() const;

    std::shared_ptr<UnitData> _unit;
    std::shared_ptr<Sprite> _buttonSprite; ///< the template's sprite of m_buttonBackground

    BOOST_DESCRIBE_CLASS(BuyUnit, (Component), (m_button, m_buttonLabel, m_price, m_buttonBackground, m_unlocked, m_locked, Buy), (), ())
};
