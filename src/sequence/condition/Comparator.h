#pragma once
// How predicates compare: the left side is what they measure or read, the right side their parameter.
#include <boost/describe/enum.hpp>

enum class Comparator
{
    Greater,
    Less,
    GreaterOrEqual,
    LessOrEqual,
    Equal,
    Unequal,
    Include,   ///< never true
    NotInclude ///< never true
};
BOOST_DESCRIBE_ENUM(Comparator, Greater, Less, GreaterOrEqual, LessOrEqual, Equal, Unequal, Include, NotInclude)

bool Evaluate(Comparator p_comparator, int p_left, int p_right);
bool EvaluateFloat(Comparator p_comparator, float p_left, float p_right);
