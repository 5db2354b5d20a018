/*
 * Hears BattleStartEvent from Start on and triggers the SequencePlayer at once, without waiting
 * for the event's m_delay.
 */
#include "battle/deployment/TurtleLanding.h"

#include "sequence/engine/SequencePlayer.h"

void TurtleLanding::Start()
{
    NotificationSystem::Subscribe(this);
}

void TurtleLanding::HandleEvent(const BattleStartEvent&)
{
    if (SequencePlayer* const player = GetComponent<SequencePlayer>())
        player->Trigger();
}
