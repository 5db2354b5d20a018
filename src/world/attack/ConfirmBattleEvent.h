#pragma once
#include "economy/Price.h"

#include <string>

/// An attack starts: the server has accepted it, or in the tutorial wasn't asked.
struct ConfirmBattleEvent
{
    std::string m_battleId; ///< empty in the tutorial
    Price m_battleTax;
};
