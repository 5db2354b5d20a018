#include "sequence/library/ActionSystemContextVariable.h"

#include "sequence/engine/Script.h"

void ActionSystemContextVariable::SetNumberVariable(Sequence& p_sequence, const std::string& p_name, int p_value,
                                                    NumberOperation p_operation, bool p_permanentContext)
{
    SetNumber(Script::Context(p_sequence, p_permanentContext), p_name, p_value, p_operation);
}

void ActionSystemContextVariable::SetNumber(Dictionary& p_context, const std::string& p_name, int p_value, NumberOperation p_operation)
{
    const Value* const old = p_context.Find(p_name);
    const int current = old && !old->IsNone() ? Script::Whole(p_context, p_name) : 0;
    if (p_operation == NumberOperation::Multiply && !old)
        return;
    p_context.Set(p_name, p_operation == NumberOperation::Set   ? p_value
                          : p_operation == NumberOperation::Add ? current + p_value
                                                                : current * p_value);
}
