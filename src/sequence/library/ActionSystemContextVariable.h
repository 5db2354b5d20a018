#pragma once
// The variables of sequences: numbers, truth values, texts and lists in their contexts. Conditions test them later.
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <string>

class Dictionary;
class Sequence;

enum class NumberOperation
{
    Set,
    Add,
    Multiply
};
BOOST_DESCRIBE_ENUM(NumberOperation, Set, Add, Multiply)

enum class BoolOperation
{
    Yes,
    No,
    Inverse
};
BOOST_DESCRIBE_ENUM(BoolOperation, Yes, No, Inverse)

class ActionSystemContextVariable
{
public:
    // --- Variables. A missing number counts as 0, but Multiply doesn't create a missing whole number ---
    static void SetNumberVariable(Sequence& p_sequence, const std::string& p_name, int p_value, NumberOperation p_operation,
                                  bool p_permanentContext);
    /// Sets a number that all sequences of the owner share.
    static void SetAgentNumberVariable(Sequence& p_sequence, const std::string& p_name, int p_value, NumberOperation p_operation);
    static void SetFloatVariable(Sequence& p_sequence, const std::string& p_name, float p_value, NumberOperation p_operation,
                                 bool p_permanentContext);
    /// Inverse does nothing when the context has no truth value under p_name.
    static void SetBoolVariable(Sequence& p_sequence, const std::string& p_name, BoolOperation p_operation, bool p_permanentContext);
    static void SetStringVariable(Sequence& p_sequence, const std::string& p_name, const std::string& p_value, bool p_permanentContext);

    // --- Lists and copies ---
    /// Adds an entry of the context to an untyped list, which is made if missing. Logs an error when p_list holds anything else.
    static void AddToList(Sequence& p_sequence, const std::string& p_list, const std::string& p_objectKey);
    /// Copies an entry within the shared context, or within the sequence's own when none is named. A list isn't copied: both keys share it.
    static void CopyValue(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_originkey,
                          const std::string& p_targetKey);

    // --- Shared contexts as sets of texts: each text is both key and value ---
    static void SaveStringInSharedContext(const std::string& p_sharedContext, const std::string& p_value);
    /// Adds a value of the sequence's context as text, without a SharedContextUpdateEvent.
    static void SaveInSharedContextFromContextValue(Sequence& p_sequence, const std::string& p_sharedContext,
                                                    const std::string& p_keyLocalContext);
    static void RemoveInSharedContextKeyFromContextValue(Sequence& p_sequence, const std::string& p_sharedContext,
                                                         const std::string& p_keyLocalContext);
    /// Saves the owner's scene object, for FollowTransformSharedContext.
    static void SaveTransformInSharedContext(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_key);

private:
    static void SetNumber(Dictionary& p_context, const std::string& p_name, int p_value, NumberOperation p_operation);

    BOOST_DESCRIBE_CLASS(ActionSystemContextVariable, (),
                         (SetNumberVariable, SetAgentNumberVariable, SetFloatVariable, SetBoolVariable, SetStringVariable, AddToList,
                          CopyValue, SaveStringInSharedContext, SaveInSharedContextFromContextValue,
                          RemoveInSharedContextKeyFromContextValue, SaveTransformInSharedContext),
                         (), ())
};
