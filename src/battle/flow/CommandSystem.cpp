#include "battle/flow/CommandSystem.h"

#include "battle/flow/ICommand.h"

class CommandData
{
};

void CommandSystem::AddCommand(const std::shared_ptr<ICommand>& p_command, bool)
{
    p_command->Execute();
}

int CommandSystem::CurrentFrame()
{
    return _instance ? _instance->_currentFrame : 0;
}

void CommandSystem::Reset()
{
    if (_instance)
        _instance->_currentFrame = 0;
}

void CommandSystem::Awake()
{
    _instance = this;
    NotificationSystem::Subscribe(this);
}

void CommandSystem::FixedUpdate() {}

void CommandSystem::HandleEvent(const BattleStartEvent&)
{
    Reset();
}
