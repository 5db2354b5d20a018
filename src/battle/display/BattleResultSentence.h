#pragma once
// The sentence of the result screen that tells how the battle ended.
#include <string>

class BattleResult;

std::string BattleResultSentence(const BattleResult& p_result);
