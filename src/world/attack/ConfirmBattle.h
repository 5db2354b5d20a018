#pragma once
// Launches the battle that the popup beside a marker of the world map offers.
#include "engine/object/Component.h"

#include <memory>
#include <string>

class IBattle;

class ConfirmBattle : public Component
{
public:
    /// Right after the popup was made. The id is an opponent's plan, a scripted opponent's army or an outpost's map.
    void SetBattle(const std::string& p_planId, const std::shared_ptr<IBattle>& p_battle);

private:
    std::string _planId;
    std::shared_ptr<IBattle> _battle;

    BOOST_DESCRIBE_CLASS(ConfirmBattle, (Component), (), (), ())
};
