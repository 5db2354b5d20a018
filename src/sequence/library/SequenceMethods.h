#pragma once
// Functions that start other sequences, on the owner or on other elements, and call operations of the owner.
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
    /// Plays a sequence on the owner, with the same context. A sequence under p_sequenceDataKey replaces p_sequenceData.
    static void PlaySequenceSelf(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData,
                                 const std::string& p_sequenceDataKey);
    /// Plays a sequence on each element of p_targetGroup, in a new context with this owner as "@source" and "@selfPos" as "@sourcePos".
    static void PlaySequence(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData, const std::string& p_targetGroup,
                             const Quorvel::NotificationParameter& p_parameters);
    /// The same for a group of the agent's context. With p_copyAgentContext the played sequences use that context itself.
    static void PlaySequenceOnGroupFromAgentContext(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData,
                                                    const std::string& p_targetGroup, bool p_copyAgentContext);
    /// Plays a sequence as a command of the battle, so that the replay repeats it. The sequence runs on the owner if it is a unit, on the
    /// first living unit if the owner is a hero's squad, else on the battle.
    static void PlayCommandSequence(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData);
    /// Calls the owner's operation of this name, which must take no arguments. Does nothing when there is none.
    static void SendMethodNotification(Sequence& p_sequence, const std::string& p_methodName);

private:
    BOOST_DESCRIBE_CLASS(SequenceMethods, (),
                         (PlaySequenceSelf, PlaySequence, PlaySequenceOnGroupFromAgentContext, PlayCommandSequence, SendMethodNotification),
                         (), ())
};
