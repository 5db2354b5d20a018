#pragma once
// There is no place for one more upgrade: offers to end another one now. Closes itself once that is over. Buildings and
// units have one each, which says it in their words.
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
    Callbacks OnAccelerate; ///< the way is free, and this popup closed

    void Update() override;

protected:
    void SetUpgrades(const std::shared_ptr<Upgradable>& p_running, const std::shared_ptr<Upgradable>& p_wanted);
    bool IsRunning() const;
    /// Ends the running one, if the player can pay for it; otherwise opens the shop and answers false.
    bool Accelerate(bool p_tellsServer);

private:
    void UpdatePrice();

    int _premiumRequired = 0;
    std::shared_ptr<Upgradable> _running;
    std::shared_ptr<Upgradable> _wanted;

    BOOST_DESCRIBE_CLASS(PopupAccelerate, (Component), (m_premiumPrice, m_text, OnAccelerate), (), ())
};
