#pragma once
// Predicates on what a sequence remembers, and on chance.
#include "battle/unit/EffectTag.h"
#include "sequence/condition/Comparator.h"

#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class ContextConditions
{
public:
    /// Where there is no such number, these two are false for every comparator.
    static bool CompareNumber(Sequence& p_sequence, const std::string& p_idNumber, Comparator p_comparator, int p_value,
                              bool p_permanentContext);
    /// p_valueKey: the entry that stands in place of the value; empty for none.
    static bool CompareFloat(Sequence& p_sequence, const std::string& p_idNumber, Comparator p_comparator, float p_value,
                             const std::string& p_valueKey, bool p_permanentContext);
    static bool CompareBool(Sequence& p_sequence, const std::string& p_idBool, bool p_value, bool p_permanentContext);

    // In the shared context, if one is named.
    static bool CheckKeyInContext(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_key);
    static bool CheckEffectTagInContext(Sequence& p_sequence, const std::string& p_sharedContext, EffectTag p_effectTag);
    /// Whether the shared context has a key that is the text of the sequence's own entry.
    static bool IsInSharedContextUsingKeyFromContextValue(Sequence& p_sequence, const std::string& p_sharedContext,
                                                          const std::string& p_keyLocalContext, bool p_value);

    /// Between two places or two points on a plane.
    static bool CheckVectorDistance(Sequence& p_sequence, const std::string& p_key1, const std::string& p_key2, Comparator p_comparator,
                                    float p_compare, const std::string& p_compareKey);
    /// Also true when there is no such group.
    static bool GroupEmpty(Sequence& p_sequence, const std::string& p_groupName);

    /// So many times in a hundred, and once more: 0 still holds now and then.
    static bool Random(int p_intParam);
    /// The same with the number under this key.
    static bool RandomCompareValue(Sequence& p_sequence, const std::string& p_value);

private:
    BOOST_DESCRIBE_CLASS(ContextConditions, (),
                         (CompareNumber, CompareFloat, CompareBool, CheckKeyInContext, CheckEffectTagInContext,
                          IsInSharedContextUsingKeyFromContextValue, CheckVectorDistance, GroupEmpty, Random, RandomCompareValue),
                         (), ())
};
