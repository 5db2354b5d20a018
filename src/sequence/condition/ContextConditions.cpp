/*
 * Tests entries of a sequence's own, permanent or shared context, and rolls dice. Most predicates
 * first choose the dictionary through Script::Context, then check that the key is there, and only
 * then read and compare the value. What a missing key means differs: number comparisons fail,
 * while a missing bool counts as false and may therefore match.
 */
#include "sequence/condition/ContextConditions.h"

#include "core/util/Reading.h"
#include "engine/platform/Log.h"
#include "engine/platform/Random.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SharedContext.h"

#include <glm/geometric.hpp>

namespace
{
/// The distance between two entries. Throws when the second isn't a vector of the first one's kind.
template <class Vector>
float DistanceBetween(const Vector& p_first, const Value& p_second, std::string_view p_key)
{
    const auto* const second = p_second.TryGet<Vector>();
    // Script::Fail has to leave by an exception, since the next line dereferences the pointer. A
    // vec2 and a vec3 are never compared with each other.
    if (!second)
        Script::Fail("a vector like the first one", p_key);
    return glm::distance(p_first, *second);
}
} // namespace

bool ContextConditions::CompareNumber(Sequence& p_sequence, const std::string& p_idNumber, Comparator p_comparator, int p_value,
                                      bool p_permanentContext)
{
    const Dictionary& context = Script::Context(p_sequence, p_permanentContext);
    // Has comes first, so a missing number is never read and gives false even for Unequal.
    return context.Has(p_idNumber) && Evaluate(p_comparator, Script::Whole(context, p_idNumber), p_value);
}

bool ContextConditions::CompareFloat(Sequence& p_sequence, const std::string& p_idNumber, Comparator p_comparator, float p_value,
                                     const std::string& p_valueKey, bool p_permanentContext)
{
    const Dictionary& context = Script::Context(p_sequence, p_permanentContext);
    // The right side is read before the left one is checked, so p_valueKey matters even when
    // p_idNumber is missing.
    const float right = p_valueKey.empty() ? p_value : Script::Decimal(context, p_valueKey);
    return context.Has(p_idNumber) && EvaluateFloat(p_comparator, Script::Decimal(context, p_idNumber), right);
}

bool ContextConditions::CompareBool(Sequence& p_sequence, const std::string& p_idBool, bool p_value, bool p_permanentContext)
{
    const Dictionary& context = Script::Context(p_sequence, p_permanentContext);
    // A missing entry counts as false: with p_value = false the predicate then holds.
    return (context.Has(p_idBool) && Script::Truth(context, p_idBool)) == p_value;
}

bool ContextConditions::CheckKeyInContext(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_key)
{
    return Script::Context(p_sequence, p_sharedContext).Has(p_key);
}

bool ContextConditions::CheckEffectTagInContext(Sequence& p_sequence, const std::string& p_sharedContext, EffectTag p_effectTag)
{
    const Dictionary& context = Script::Context(p_sequence, p_sharedContext);
    // The tag is stored as a whole number under this fixed key, hence the cast of the enum.
    return context.Has("EffectTag") && Script::Whole(context, "EffectTag") == static_cast<int>(p_effectTag);
}

bool ContextConditions::IsInSharedContextUsingKeyFromContextValue(Sequence& p_sequence, const std::string& p_sharedContext,
                                                                  const std::string& p_keyLocalContext, bool p_value)
{
    const Value* const key = p_sequence.m_context->Find(p_keyLocalContext);
    // The value becomes the key: if the local entry holds the text "boss", the shared context is
    // searched for "boss". The checks before it keep an unnamed context and a missing or empty
    // entry out of the search; these cases count as not there, so p_value = false accepts them.
    const bool isThere =
        !p_sharedContext.empty() && key && !key->IsNone() && SharedContext::GetContext(p_sharedContext)->Has(key->ToText());
    return isThere == p_value;
}

bool ContextConditions::CheckVectorDistance(Sequence& p_sequence, const std::string& p_key1, const std::string& p_key2,
                                            Comparator p_comparator, float p_compare, const std::string& p_compareKey)
{
    const Dictionary& context = *p_sequence.m_context;
    const Value& first = Script::Entry(context, p_key1);
    const Value& second = Script::Entry(context, p_key2);
    float compare = p_compare;
    if (!p_compareKey.empty() && context.Has(p_compareKey))
        compare = Script::Decimal(context, p_compareKey);
    else if (!p_compareKey.empty())
        Log::Error("Missing key {}", p_compareKey);

    // The first entry decides the kind of vector. If it is neither a vec2 nor a vec3, the result
    // is false for every comparator.
    if (const auto* const point = first.TryGet<glm::vec2>())
        return EvaluateFloat(p_comparator, DistanceBetween(*point, second, p_key2), compare);
    if (const auto* const place = first.TryGet<glm::vec3>())
        return EvaluateFloat(p_comparator, DistanceBetween(*place, second, p_key2), compare);
    return false;
}

bool ContextConditions::GroupEmpty(Sequence& p_sequence, const std::string& p_groupName)
{
    return p_groupName.empty() || !p_sequence.m_context->Has(p_groupName) || p_sequence.GetElements(p_groupName, {}, false).empty();
}

bool ContextConditions::Random(int p_intParam)
{
    // The roll is 0 to 99, so 25 holds for 26 rolls, 99 always and -1 never. The leading :: is
    // needed because this function hides the class Random.
    return p_intParam >= ::Random::Range(0, 100);
}

bool ContextConditions::RandomCompareValue(Sequence& p_sequence, const std::string& p_value)
{
    // Ends in the function above, so the stored number follows the same scale.
    return !p_value.empty() && p_sequence.m_context->Has(p_value) && Random(Reading::Integer(p_sequence.m_context, p_value));
}
