#include "battle/group/GroupAI.h"

void GroupAI::Start() {}

bool GroupAI::IsAggressive() const
{
    return _isAggressive;
}
