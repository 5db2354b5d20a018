#pragma once
#include "economy/Price.h"

#include <string>

/// The server has accepted the start of a battle.
struct ConfirmBattleEvent
{
    std::string m_battleId; ///< empty in the tutorial
    Price m_battleTax;
};
