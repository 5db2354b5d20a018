#pragma once
// Shows what a battle costs, brings and asks for, in the popup beside its marker.
#include "engine/object/Component.h"

#include <memory>

class IBattle;

class ConfirmBattleDisplay : public Component
{
public:
    /// Right after the popup was made; p_canAttack is false while an outpost is protected.
    void SetBattle(const std::shared_ptr<IBattle>& p_battle, bool p_canAttack);

private:
    std::shared_ptr<IBattle> _battle;
    bool _canAttack = true;

    BOOST_DESCRIBE_CLASS(ConfirmBattleDisplay, (Component), (), (), ())
};
