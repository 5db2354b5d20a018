#include "battle/flow/BattleSystem.h"

void BattleSystem::SetStatus(BattleStatus p_status)
{
    if (_instance)
        _instance->_status = p_status;
}

void BattleSystem::Awake()
{
    _instance = this;
}

void BattleSystem::OnDestroy()
{
    if (_instance.Get() == this)
        _instance = nullptr;
}
