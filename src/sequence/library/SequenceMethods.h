#pragma once
// Sequences that start others, on their owner or on those whom they work on, and that speak to their owner's class.
#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class Sequence;
class SequenceData;
namespace Quorvel
{
class NotificationParameter;
}

class SequenceMethods
{
public:
    /// On the owner, with this very context. A sequence that stands under the key comes before the other one.
    static void PlaySequenceSelf(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData,
                                 const std::string& p_sequenceDataKey);
    /// On each element, with a new context that says who caused it: "@source" and "@sourcePos".
    static void PlaySequence(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData, const std::string& p_targetGroup,
                             const Quorvel::NotificationParameter& p_parameters);
    /// The same for a group of the agent's context, which the played sequences may share.
    static void PlaySequenceOnGroupFromAgentContext(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData,
                                                    const std::string& p_targetGroup, bool p_copyAgentContext);
    /// On the owner, as a command of the battle, which its replay gives again.
    static void PlayCommandSequence(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData);
    /// Calls a described operation of the owner that takes no arguments; nothing when its class has none of this name.
    static void SendMethodNotification(Sequence& p_sequence, const std::string& p_methodName);

private:
    BOOST_DESCRIBE_CLASS(SequenceMethods, (),
                         (PlaySequenceSelf, PlaySequence, PlaySequenceOnGroupFromAgentContext, PlayCommandSequence, SendMethodNotification),
                         (), ())
};
