#pragma once
// The forge, where troops train. It is free, and appears once the player has built it.
#include "base/view/UnitsCampDisplay.h"

class ForgeCampDisplay : public UnitsCampDisplay
{
public:
    std::shared_ptr<Sprite> m_icon; ///< of the button that builds the forge

    /// Opens the list of troops, if the forge is built. If a popup is open, only closes it.
    void OpenPopup();

protected:
    std::string GetAnimationUpgradeName() const override { return "forge_anim_"; }
    const char* HintKey() const override { return "upgrade.troop.finished"; }
    int GetCurrentBuildingLevel() const override;
    bool CanPlaySequence() const override;
    void Focus() override;

    bool IsUnlocked() const override;
    bool CanBuy() const override;
    std::shared_ptr<Sprite> GetBuyButtonSprite() const override { return m_icon; }
    std::optional<Price> GetBuildingPrice() const override { return Price(); }
    void CreateNewBuilding() override;

private:
    BOOST_DESCRIBE_CLASS(ForgeCampDisplay, (UnitsCampDisplay), (m_icon, OpenPopup), (), ())
};
