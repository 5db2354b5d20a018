/*
 * Turns each kind of delay into a number of seconds and schedules the event on the given sequence.
 * DelayValue and DelayRandom only work out the time and leave the rest to Delay.
 */
#include "sequence/library/DelayMethods.h"

#include "core/event/Notification.h"
#include "engine/platform/Random.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceSystem.h"

void DelayMethods::Delay(Sequence& p_action, float p_time, const EventName& p_delayedEvent,
                         const Quorvel::NotificationParameter& p_parameters)
{
    // The event may be raised after this call has returned, so the parameters, which come by
    // reference, are handed on through Share.
    SequenceSystem::RaiseLater(p_action, p_delayedEvent, p_time, Share(p_parameters));
}

void DelayMethods::DelayValue(Sequence& p_action, const std::string& p_timeKey, const EventName& p_delayedEvent,
                              const Quorvel::NotificationParameter& p_parameters)
{
    // Without the key no event is scheduled at all, so a sequence that waits for it gets none from
    // this step.
    if (p_action.m_context->Has(p_timeKey))
        Delay(p_action, Script::Number(*p_action.m_context, p_timeKey), p_delayedEvent, p_parameters);
}

void DelayMethods::DelayRandom(Sequence& p_action, float p_minTime, float p_maxTime, const EventName& p_delayedEvent,
                               const Quorvel::NotificationParameter& p_parameters)
{
    // Drawn anew on each call, so repeated steps get different delays.
    Delay(p_action, Random::Range(p_minTime, p_maxTime), p_delayedEvent, p_parameters);
}
