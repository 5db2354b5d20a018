#pragma once
// Only one building can be improved at a time: offers to end the other upgrade now. Closes itself once that is over.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

#include <memory>

class Building;
class Text;

class PopupAccelerateBuilding : public Component
{
public:
    Ref<Text> m_premiumPrice;
    Ref<Text> m_text;
    Callbacks OnAccelerate; ///< the way is free, and this popup closed

    void Update() override;

    void UpdateFor(const std::shared_ptr<Building>& p_buildingInConstruction, const std::shared_ptr<Building>& p_building);
    /// Bound to the button.
    void OnBuyButtonClick();

private:
    void UpdatePrice();

    int _premiumRequired = 0;
    std::shared_ptr<Building> _buildingInConstruction;
    std::shared_ptr<Building> _buildingToUpgrade;

    BOOST_DESCRIBE_CLASS(PopupAccelerateBuilding, (Component), (m_premiumPrice, m_text, OnBuyButtonClick), (), ())
};
