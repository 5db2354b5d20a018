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

class ActionSystemContextVariable
{
public:
    static void SetNumberVariable(Sequence& p_sequence, const std::string& p_name, int p_value, NumberOperation p_operation,
                                  bool p_permanentContext);

private:
    static void SetNumber(Dictionary& p_context, const std::string& p_name, int p_value, NumberOperation p_operation);

    BOOST_DESCRIBE_CLASS(ActionSystemContextVariable, (), (SetNumberVariable), (), ())
};
