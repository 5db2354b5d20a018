#pragma once
// The predicates of condition steps.
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <string>

class Sequence;

/// The left side is what a predicate measures or reads, the right side its parameter.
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

class ActionSystemCondition
{
public:
    static bool Evaluate(Comparator p_comparator, int p_left, int p_right);
    static bool EvaluateFloat(Comparator p_comparator, float p_left, float p_right);

    /// False for every comparator when there is no such number.
    static bool CompareNumber(Sequence& p_sequence, const std::string& p_idNumber, Comparator p_comparator, int p_value,
                              bool p_permanentContext);

private:
    BOOST_DESCRIBE_CLASS(ActionSystemCondition, (), (CompareNumber), (), ())
};
