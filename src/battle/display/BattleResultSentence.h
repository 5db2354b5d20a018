#pragma once
// Tells in one sentence how a battle ended: who attacked whom, where, and who has won.
#include <string>

class BattleResult;

std::string BattleResultSentence(const BattleResult& p_result);
