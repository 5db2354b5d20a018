#pragma once
// Delays: each function raises an event on the running sequence later, with the parameters of the present event. The step itself finishes
// at once. 0 seconds means the next frame, less than 0 means now.
#include "sequence/engine/EventName.h"

#include <boost/describe/class.hpp>
#include <string>

class Sequence;
namespace Quorvel
{
class NotificationParameter;
}

class DelayMethods
{
public:
    static void Delay(Sequence& p_action, float p_time, const EventName& p_delayedEvent,
                      const Quorvel::NotificationParameter& p_parameters);
    /// Takes the seconds from the context; does nothing without them.
    static void DelayValue(Sequence& p_action, const std::string& p_timeKey, const EventName& p_delayedEvent,
                           const Quorvel::NotificationParameter& p_parameters);
    static void DelayRandom(Sequence& p_action, float p_minTime, float p_maxTime, const EventName& p_delayedEvent,
                            const Quorvel::NotificationParameter& p_parameters);

private:
    BOOST_DESCRIBE_CLASS(DelayMethods, (), (Delay, DelayValue, DelayRandom), (), ())
};
