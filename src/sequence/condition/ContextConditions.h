#pragma once
// Predicates on the contexts of sequences, and on chance.
#include "battle/unit/EffectTag.h"
#include "sequence/condition/Comparator.h"

#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class ContextConditions
{
public:
    /// CompareNumber and CompareFloat are false for every comparator when the context has no such number.
    static bool CompareNumber(Sequence& p_sequence, const std::string& p_idNumber, Comparator p_comparator, int p_value,
                              bool p_permanentContext);
    /// p_valueKey: unless empty, the entry to compare with instead of p_value.
    static bool CompareFloat(Sequence& p_sequence, const std::string& p_idNumber, Comparator p_comparator, float p_value,
                             const std::string& p_valueKey, bool p_permanentContext);
    static bool CompareBool(Sequence& p_sequence, const std::string& p_idBool, bool p_value, bool p_permanentContext);

    // The next two look in the shared context if one is named, else in the sequence's own.
    static bool CheckKeyInContext(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_key);
    static bool CheckEffectTagInContext(Sequence& p_sequence, const std::string& p_sharedContext, EffectTag p_effectTag);
    /// Whether the shared context has a key that equals the sequence's value under p_keyLocalContext.
    static bool IsInSharedContextUsingKeyFromContextValue(Sequence& p_sequence, const std::string& p_sharedContext,
                                                          const std::string& p_keyLocalContext, bool p_value);

    /// Compares the distance between two positions of the context with the decimal under p_compareKey, else with p_compare.
    static bool CheckVectorDistance(Sequence& p_sequence, const std::string& p_key1, const std::string& p_key2, Comparator p_comparator,
                                    float p_compare, const std::string& p_compareKey);
    /// Also true when there is no such group.
    static bool GroupEmpty(Sequence& p_sequence, const std::string& p_groupName);

    /// True in p_intParam + 1 of 100 cases: even 0 holds now and then.
    static bool Random(int p_intParam);
    /// The same with the number under the key p_value; false without it.
    static bool RandomCompareValue(Sequence& p_sequence, const std::string& p_value);

private:
    BOOST_DESCRIBE_CLASS(ContextConditions, (),
                         (CompareNumber, CompareFloat, CompareBool, CheckKeyInContext, CheckEffectTagInContext,
                          IsInSharedContextUsingKeyFromContextValue, CheckVectorDistance, GroupEmpty, Random, RandomCompareValue),
                         (), ())
};
