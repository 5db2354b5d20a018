#pragma once
// The offer to fill the attack army at once, with its price and the time that it saves: in the camp, over the world map, and in its
// confirmation popup.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/WorldmapEvents.h"

class Image;
class Text;

class RefillTroopButton : public Component,
                          public Hears<RefillTroopButton, WorldmapDisplayEvent>
{
public:
    // All parts are optional.
    Ref<Image> m_icon; ///< the head of the unit that takes longest
    Ref<Text> m_time;
    Ref<SceneObject> m_button; ///< shown only while troops can be bought; must not be this object
    Ref<Text> m_buttonPriceLabel;

    void Start() override;
    void Update() override { UpdateDisplay(); }
    void HandleEvent(const WorldmapDisplayEvent&) { UpdateDisplay(); }

    int PremiumForRefill() const { return _premiumForRefill; }
    bool CanRefill() const { return _canRefill; }
    void UpdateDisplay();
    /// Asks for confirmation, or opens the shop when the player can't pay.
    void OnBuy();

private:
    int _premiumForRefill = 0;
    bool _canRefill = true;

    BOOST_DESCRIBE_CLASS(RefillTroopButton, (Component), (m_icon, m_time, m_button, m_buttonPriceLabel, OnBuy), (), ())
};
