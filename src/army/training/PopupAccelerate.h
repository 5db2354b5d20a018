#pragma once
// Offers to end a running upgrade for crystals, because it blocks another one. Closes itself in that upgrade's last second. Subclasses for
// buildings and units write the texts.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

#include <memory>

class Text;
class Upgradable;

class PopupAccelerate : public Component
{
public:
    Ref<Text> m_premiumPrice;
    Ref<Text> m_text;
    Callbacks OnAccelerate; ///< set by the owner; starts the wanted upgrade

    void Update() override;

protected:
    void SetUpgrades(const std::shared_ptr<Upgradable>& p_running, const std::shared_ptr<Upgradable>& p_wanted);
    bool IsRunning() const;
    /// Ends the running upgrade if the player can pay. Otherwise opens the shop and returns false.
    bool Accelerate(bool p_tellsServer);

private:
    void UpdatePrice();

    int _premiumRequired = 0;
    std::shared_ptr<Upgradable> _running;
    std::shared_ptr<Upgradable> _wanted;

    BOOST_DESCRIBE_CLASS(PopupAccelerate, (Component), (m_premiumPrice, m_text, OnAccelerate), (), ())
};
