/*
 * Reads and changes single entries in the dictionaries that sequences carry and share. The
 * variable setters pick a dictionary through Script, read the present entry where the result
 * depends on it, and write the result back under the same name. The functions that save to or
 * remove from a shared context do nothing for an empty context name. Texts are stored there under
 * themselves, so removal has to produce the same text again to find the entry. Where a
 * SharedContextUpdateEvent is published, it follows the write, so that a handler already finds the
 * new entry.
 */
#include "sequence/library/ActionSystemContextVariable.h"

#include "core/event/NotificationSystem.h"
#include "engine/object/SceneObject.h"
#include "engine/platform/Log.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SharedContext.h"

namespace
{
// Works out the new number for whole and decimal variables alike. The result has to fit into T, as
// overflow of an int is undefined in C++.
template <class T>
T Result(NumberOperation p_operation, T p_current, T p_value)
{
    // With a current 4 and a value 3, Set gives 3, Add gives 7 and Multiply gives 12. Set ignores
    // the current number.
    return p_operation == NumberOperation::Set ? p_value : p_operation == NumberOperation::Add ? p_current + p_value : p_current * p_value;
}

// Stricter than a test for the key: an entry that exists but is None counts as no value, so
// callers don't try to read a number, list or text from it.
bool HoldsValue(const Dictionary& p_context, std::string_view p_key)
{
    const Value* const value = p_context.Find(p_key);
    return value && !value->IsNone();
}
} // namespace

// The common path of SetNumberVariable and SetAgentNumberVariable, which differ only in the
// dictionary they pass.
void ActionSystemContextVariable::SetNumber(Dictionary& p_context, const std::string& p_name, int p_value, NumberOperation p_operation)
{
    // Starting from 0 makes Add work as a counter without preparation: adding 5 to a missing
    // number stores 5. The entry is read for Set as well, although Result then drops it.
    const int current = HoldsValue(p_context, p_name) ? Script::Whole(p_context, p_name) : 0;
    if (p_operation != NumberOperation::Multiply || p_context.Has(p_name))
        p_context.Set(p_name, Result(p_operation, current, p_value));
}

void ActionSystemContextVariable::SetNumberVariable(Sequence& p_sequence, const std::string& p_name, int p_value,
                                                    NumberOperation p_operation, bool p_permanentContext)
{
    SetNumber(Script::Context(p_sequence, p_permanentContext), p_name, p_value, p_operation);
}

void ActionSystemContextVariable::SetAgentNumberVariable(Sequence& p_sequence, const std::string& p_name, int p_value,
                                                         NumberOperation p_operation)
{
    SetNumber(Script::AgentContext(p_sequence), p_name, p_value, p_operation);
}

void ActionSystemContextVariable::SetFloatVariable(Sequence& p_sequence, const std::string& p_name, float p_value,
                                                   NumberOperation p_operation, bool p_permanentContext)
{
    Dictionary& context = Script::Context(p_sequence, p_permanentContext);
    // Unlike in SetNumber, the result is stored in every case, so Multiply on a missing decimal
    // creates the entry with 0.
    const float current = HoldsValue(context, p_name) ? Script::Decimal(context, p_name) : 0;
    context.Set(p_name, Result(p_operation, current, p_value));
}

void ActionSystemContextVariable::SetBoolVariable(Sequence& p_sequence, const std::string& p_name, BoolOperation p_operation,
                                                  bool p_permanentContext)
{
    Dictionary& context = Script::Context(p_sequence, p_permanentContext);
    // Yes and No overwrite whatever is stored, of any kind. Inverse needs an earlier truth value,
    // so it checks the kind first and leaves a number or text under this name alone.
    if (p_operation != BoolOperation::Inverse)
        context.Set(p_name, p_operation == BoolOperation::Yes);
    else if (const Value* const current = context.Find(p_name); current && current->GetKind() == Value::Kind::Bool)
        context.Set(p_name, !current->AsBool());
}

void ActionSystemContextVariable::SetStringVariable(Sequence& p_sequence, const std::string& p_name, const std::string& p_value,
                                                    bool p_permanentContext)
{
    Script::Context(p_sequence, p_permanentContext).Set(p_name, p_value);
}

void ActionSystemContextVariable::AddToList(Sequence& p_sequence, const std::string& p_list, const std::string& p_objectKey)
{
    // Works on the sequence's own context only; there is no choice of a permanent or shared one
    // here.
    Dictionary& context = *p_sequence.m_context;
    const bool hasList = HoldsValue(context, p_list);
    // Tested before anything is written, so an incompatible entry stays as it was. A None entry
    // passes as missing and is replaced by a new list further down.
    if (hasList && !Script::IsListOfObjects(context[p_list]))
    {
        Log::Error("[ActionSystemContextVariable AddToList] Sequence context already contains an object for key {} which is incompatible "
                   "with List<object>",
                   p_list);
        return;
    }
    // Comes before the list is made; otherwise a missing object would leave an empty list behind.
    if (!context.Has(p_objectKey))
        return;
    if (!hasList)
        context.Set(p_list, Value::NewList());
    context[p_list].Add(context[p_objectKey]);
}

void ActionSystemContextVariable::CopyValue(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_originkey,
                                            const std::string& p_targetKey)
{
    Dictionary& context = Script::Context(p_sequence, p_sharedContext);
    // Without an origin entry the target key keeps its old value; it is not cleared.
    if (const Value* const value = context.Find(p_originkey))
        context.Set(p_targetKey, *value);
}

void ActionSystemContextVariable::SaveStringInSharedContext(const std::string& p_sharedContext, const std::string& p_value)
{
    if (p_sharedContext.empty())
        return;
    // Saving the same text twice writes the same key again, so the set doesn't grow, but the event
    // is published each time.
    SharedContext::GetContext(p_sharedContext)->Set(p_value, p_value);
    NotificationSystem::Publish(SharedContextUpdateEvent{p_sharedContext});
}

void ActionSystemContextVariable::SaveInSharedContextFromContextValue(Sequence& p_sequence, const std::string& p_sharedContext,
                                                                      const std::string& p_keyLocalContext)
{
    if (p_sharedContext.empty() || !HoldsValue(*p_sequence.m_context, p_keyLocalContext))
        return;
    // ToText decides the key, and RemoveInSharedContextKeyFromContextValue relies on the same
    // conversion to find the entry again.
    const std::string text = (*p_sequence.m_context)[p_keyLocalContext].ToText();
    SharedContext::GetContext(p_sharedContext)->Set(text, text);
}

void ActionSystemContextVariable::RemoveInSharedContextKeyFromContextValue(Sequence& p_sequence, const std::string& p_sharedContext,
                                                                           const std::string& p_keyLocalContext)
{
    // The key is worked out from the local value as it is now. If that value has changed since it
    // was saved, the earlier text stays in the shared context.
    if (!p_sharedContext.empty() && HoldsValue(*p_sequence.m_context, p_keyLocalContext))
        SharedContext::GetContext(p_sharedContext)->Remove((*p_sequence.m_context)[p_keyLocalContext].ToText());
}

void ActionSystemContextVariable::SaveTransformInSharedContext(Sequence& p_sequence, const std::string& p_sharedContext,
                                                               const std::string& p_key)
{
    // A sequence without an agent has no scene object to offer, so it neither writes nor
    // publishes.
    const auto agent = p_sequence.Agent();
    if (p_sharedContext.empty() || !agent)
        return;
    // Here the key is chosen by the caller and the value is an object, unlike the text entries,
    // whose key and value are equal. Saving again under p_key replaces the object.
    SharedContext::GetContext(p_sharedContext)->Set(p_key, agent->m_transform.Lock());
    NotificationSystem::Publish(SharedContextUpdateEvent{p_sharedContext});
}
