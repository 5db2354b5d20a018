#pragma once
// Recruits the hero whose card it stands on: a popup of the hero shop and of the tent.
//
// He joins at once and the server is told afterwards. In the two lessons of the shop the game has given the crystals, and the
// lesson's own step tells the server whom the player has chosen. Who finds him in the tent meanwhile pays as little.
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
    // All may be absent.
    Ref<SceneObject> m_button; ///< off until Init: the popup also tells of heroes who aren't for sale
    Ref<Text> m_buttonLabel;
    Ref<Text> m_price; ///< as the card shows it
    Ref<Image> m_buttonBackground;
    std::vector<Ref<SceneObject>> m_unlocked; ///< shown for a hero whom the player can have
    std::vector<Ref<SceneObject>> m_locked;   ///< shown for the others

    void Awake() override;

    void Init(const std::shared_ptr<UnitData>& p_unit);
    /// Bound to the button. Opens the shop of crystals when the player can't pay.
    void Buy();

    /// A new popup of this template, with the hero's card.
    static void Open(const std::shared_ptr<SceneObject>& p_popup, const std::shared_ptr<UnitData>& p_unit);

private:
    void ShowButton();
    void ShowErrorUnlockStage(const CampaignStage& p_stage) const;
    void AskForPremium(int p_price);
    void ConfirmBuy();
    void TellServer() const;

    std::shared_ptr<UnitData> _unit;
    std::shared_ptr<Sprite> _buttonSprite; ///< as in the template

    BOOST_DESCRIBE_CLASS(BuyUnit, (Component), (m_button, m_buttonLabel, m_price, m_buttonBackground, m_unlocked, m_locked, Buy), (), ())
};
