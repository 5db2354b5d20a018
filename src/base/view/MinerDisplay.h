#pragma once
// The miners of a mine: they work as long as the player can hold more of what they dig, and rest otherwise.
//
// Each is a SequencePlayer below the mine. The sequences of its owner hear "MineFull" and "MineEmpty"; its animator has the
// bool "isMoving". The mine's view adds this component.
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
    /// Another level may have other miners.
    void MineUpgrade();
    void CheckMineFull();

private:
    std::shared_ptr<Mine> _mine;
    std::vector<Ref<SequencePlayer>> _sequencePlayers;
    std::vector<Ref<Animator>> _minerAnimator;
    bool _knowsState = false; ///< the miners have been told whether the mine is full
    bool _mineIsFull = false;

    BOOST_DESCRIBE_CLASS(MinerDisplay, (Component), (), (), ())
};
