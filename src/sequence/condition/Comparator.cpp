/*
 * Applies a comparator to two whole numbers or two decimals through one shared template.
 */
#include "sequence/condition/Comparator.h"

namespace
{
template <class T>
bool Compare(Comparator p_comparator, T p_left, T p_right)
{
    switch (p_comparator)
    {
    case Comparator::Greater:
        return p_left > p_right;
    case Comparator::Less:
        return p_left < p_right;
    case Comparator::GreaterOrEqual:
        return p_left >= p_right;
    case Comparator::LessOrEqual:
        return p_left <= p_right;
    case Comparator::Equal:
        return p_left == p_right;
    case Comparator::Unequal:
        return p_left != p_right;
    // Include and NotInclude end here, so neither holds for any pair.
    default:
        return false;
    }
}
} // namespace

bool Evaluate(Comparator p_comparator, int p_left, int p_right)
{
    return Compare(p_comparator, p_left, p_right);
}

bool EvaluateFloat(Comparator p_comparator, float p_left, float p_right)
{
    // Has a name of its own because Evaluate would cut decimals to int: 0.5 would equal 0. Equal
    // is exact here, without a tolerance.
    return Compare(p_comparator, p_left, p_right);
}
