#pragma once
// The tent where heroes train.
#include "base/view/UnitsCampDisplay.h"

class HeroTentDisplay : public UnitsCampDisplay
{
public:
    /// Opens the list of heroes, unless the tutorial forbids it. If a popup is open, only closes it.
    void Upgrade();

protected:
    std::string GetAnimationUpgradeName() const override { return "hero_tent_anim_"; }
    const char* HintKey() const override { return "upgrade.hero.finished"; }
    bool IsUnlocked() const override { return true; }
    void Focus() override;

private:
    BOOST_DESCRIBE_CLASS(HeroTentDisplay, (UnitsCampDisplay), (Upgrade), (), ())
};
