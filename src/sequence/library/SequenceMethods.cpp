/*
 * Starts further sequences from a running one and calls methods of its owner by name. The
 * functions differ in whom they play on and which context they pass: PlaySequenceSelf hands over
 * its own, while PlaySequence makes one for each element. SetSource records who started the new
 * sequence before PlayOn starts it. PlayCommandSequence plays nothing itself but queues a command.
 */
#include "sequence/library/SequenceMethods.h"

#include "battle/flow/CommandSystem.h"
#include "battle/flow/Commands.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "core/event/Notification.h"
#include "engine/animation/Animator.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"

namespace
{
/// Plays the sequence on the element. A scene object gets an agent for it; any other element without an agent is skipped.
void PlayOn(const Value& p_element, const std::shared_ptr<SequenceData>& p_sequenceData, const std::shared_ptr<Dictionary>& p_context)
{
    const auto owner = p_element.As<Object>();
    // Has to come before PlaySequence, which needs the agent that Bind provides.
    if (const auto object = p_element.As<SceneObject>())
        SequenceSystem::Bind(owner, object, object->GetComponent<Animator>());
    SequenceSystem::PlaySequence(p_sequenceData, owner, p_context);
}

void SetSource(Dictionary& p_context, const Sequence& p_sequence)
{
    p_context.Set(SequenceSystem::kSource, p_sequence.Owner());
    // The starter's own position becomes the source position of the new sequence. Earlier source
    // entries in p_context are overwritten.
    p_context.Set(SequenceSystem::kSourcePos, Script::Entry(*p_sequence.m_context, SequenceSystem::kSelfPos));
}

/// The id of the unit that carries out a command: the owner, or the first living unit of a hero's squad; else -1 for the battle itself.
int CommandedUnit(const Sequence& p_sequence)
{
    if (const auto unit = Script::OwnerUnit(p_sequence))
        return unit->m_id;
    const auto group = Script::OwnerGroup(p_sequence);
    // Any missing link gives -1: no group, no hero, no units or an empty first place.
    return group && group->m_hero && !group->m_units.empty() && group->m_units.front() ? group->m_units.front()->m_id : -1;
}
} // namespace

void SequenceMethods::PlaySequenceSelf(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData,
                                       const std::string& p_sequenceDataKey)
{
    std::shared_ptr<SequenceData> played = p_sequenceData;
    // A key found in the context takes precedence over p_sequenceData. If the key is empty or
    // missing, p_sequenceData is played; an entry of another kind is an error and not a reason to
    // fall back.
    if (!p_sequenceDataKey.empty() && p_sequence.m_context->Has(p_sequenceDataKey))
    {
        played = Script::Entry(*p_sequence.m_context, p_sequenceDataKey).As<SequenceData>();
        if (!played)
            Script::Fail("a sequence", p_sequenceDataKey);
    }
    SequenceSystem::PlaySequence(played, p_sequence.Owner(), p_sequence.m_context);
}

void SequenceMethods::PlaySequence(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData,
                                   const std::string& p_targetGroup, const Quorvel::NotificationParameter& p_parameters)
{
    for (const Value& element : p_sequence.GetElements(p_targetGroup, Share(p_parameters), true))
    {
        // A fresh dictionary for each element keeps the played sequences from seeing each other's
        // variables.
        const auto context = std::make_shared<Dictionary>();
        SetSource(*context, p_sequence);
        PlayOn(element, p_sequenceData, context);
    }
}

void SequenceMethods::PlaySequenceOnGroupFromAgentContext(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData,
                                                          const std::string& p_targetGroup, bool p_copyAgentContext)
{
    const auto agent = p_sequence.Agent();
    for (const Value& target : Script::AgentGroup(p_sequence, p_targetGroup))
    {
        const auto context = p_copyAgentContext ? agent->m_context : std::make_shared<Dictionary>();
        SetSource(*context, p_sequence);
        PlayOn(target, p_sequenceData, context);
    }
}

void SequenceMethods::PlayCommandSequence(Sequence& p_sequence, const std::shared_ptr<SequenceData>& p_sequenceData)
{
    // The command names its unit by id, not by pointer.
    CommandSystem::AddCommand(std::make_shared<CommandPlaySequence>(p_sequenceData, CommandedUnit(p_sequence), *p_sequence.m_context),
                              false);
}

void SequenceMethods::SendMethodNotification(Sequence& p_sequence, const std::string& p_methodName)
{
    const auto owner = p_sequence.Owner();
    if (!owner)
        return;
    // Applied to a reference, typeid gives the owner's actual class; applied to the pointer, it
    // would give the pointer's type.
    const Object& object = *owner;
    const Type* const type = Type::Find(typeid(object));
    const Operation* const method = type ? type->FindOperation(p_methodName) : nullptr;
    // An unregistered class and an unknown method name are both ignored silently.
    if (!method)
        return;
    // The call below passes an empty argument list, so a method with parameters can't be served.
    if (method->m_parameterCount > 0)
        throw ScriptError(p_methodName + " takes arguments");
    method->m_call(owner.get(), {});
}
