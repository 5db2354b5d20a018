#pragma once
// The popup of a building: its level, what the next one brings, and the buttons that buy it or end a running upgrade.
//
// Each kind of building has a subclass with its own texts and requests. An upgrade starts at once and closes the popup. The request
// follows, and a refusal starts the session over.
#include "economy/Price.h"
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <memory>
#include <string_view>

class Building;
class EvolutionButtonsDisplay;
class RectTransform;
class Text;

class BuyBuildingUpgrade : public Component
{
public:
    Ref<Text> m_title;
    Ref<Text> m_level;
    Ref<RectTransform> m_evolutionButtonsContainer;         ///< parent of the buttons
    Color m_upgradeIncreaseColor{0.22f, 0.393f, 0.142f, 1}; ///< colour of what the next level adds

    void Awake() override;
    /// Also called when a popup above this one closes: the upgrade may have ended meanwhile.
    void OnEnable() override { StartUpdateDisplay(); }
    void OnDisable() override { _refreshRunning = false; }

    void Close();
    /// Called by the buttons when the player wants to buy the next level or to end the running upgrade.
    void CallBuy();
    /// Called in the last second of the running upgrade, while the popup is open.
    void CallClose() { Close(); }
    /// Stops an upgrade that was bought here, and pays nothing back. Kept for content: no window uses it yet.
    void CancelUpgrade();

protected:
    virtual std::shared_ptr<Building> GetBuilding() const = 0;
    /// Queues and sends the request for the next level.
    virtual void SendBuyUpgradeRequest(bool p_completeWithPremium) = 0;
    virtual std::string GetTitleString() const;
    /// Also closes the popup in the last second of a running upgrade.
    virtual void UpdateDisplay();

    /// Starts the regular updates. They end when the popup is covered or closed.
    void StartUpdateDisplay();
    /// "1 200 +600", or "1 200" when both are equal.
    std::string GetIncreaseString(int p_previous, int p_next, bool p_grouped = true) const;
    static void SendUpgrade(std::string_view p_request, Value p_data, bool p_completeWithPremium);

private:
    Routine UpdateDisplayRoutine();
    void Buy(bool p_completeWithPremium);
    void OfferToFinish(const std::shared_ptr<Building>& p_other);
    void OfferMissingResources(const Price& p_price);
    void Accelerate();
    void ConfirmAccelerate(int p_premiumPrice);

    Ref<EvolutionButtonsDisplay> _evolutionButtonsDisplay;
    bool _isAskedFor = false; ///< the player has tapped to buy here
    bool _refreshRunning = false;

    BOOST_DESCRIBE_CLASS(BuyBuildingUpgrade, (Component),
                         (m_title, m_level, m_evolutionButtonsContainer, m_upgradeIncreaseColor, Close, CallBuy, CancelUpgrade), (), ())
};
