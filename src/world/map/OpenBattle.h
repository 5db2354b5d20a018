#pragma once
// The button of a battle's marker on the world map. Opens the popup in which the player confirms the attack.
#include "engine/object/Component.h"
#include "world/map/WorldMapPopup.h"

class OpenBattle : public Component
{
public:
    void SetBattle(const std::string& p_planId, const std::shared_ptr<IBattle>& p_battle)
    {
        _planId = p_planId;
        _battle = p_battle;
    }
    /// Bound to the marker's button.
    void Launch() { WorldMapPopup::OpenConfirmBattle(Owner(), _planId, _battle, kOffset, true); }

private:
    static constexpr int kOffset = 60;
    std::string _planId;
    std::shared_ptr<IBattle> _battle;

    BOOST_DESCRIBE_CLASS(OpenBattle, (Component), (Launch), (), ())
};
