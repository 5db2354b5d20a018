#pragma once
// The miners of a mine. They work until the bank is full of the mine's currency.
//
// Each miner is a SequencePlayer below the mine. Its sequences receive the events "MineFull" and "MineEmpty", its animator the bool
// "isMoving". MineDisplay adds this component.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class Animator;
class Mine;
class SequencePlayer;

class MinerDisplay : public Component
{
public:
    void SetMine(const std::shared_ptr<Mine>& p_mine) { _mine = p_mine; }
    /// Finds the miners again. Call it when the model has changed.
    void MineUpgrade();
    void CheckMineFull();

private:
    std::shared_ptr<Mine> _mine;
    std::vector<Ref<SequencePlayer>> _sequencePlayers;
    std::vector<Ref<Animator>> _minerAnimator;
    bool _knowsState = false; ///< the miners have received an event
    bool _mineIsFull = false;

    BOOST_DESCRIBE_CLASS(MinerDisplay, (Component), (), (), ())
};
