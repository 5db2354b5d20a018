/*
 * Turns the authored actions of a step into StepAction objects and calls the static functions they
 * name. StepActions::Read fills the fields by name through reflection. Execute looks the function
 * up again at each call and binds the values to it, so a wrong function name shows only then, as a
 * warning. SetActionFunction keeps the number of values in line with the parameters that content
 * may set.
 */
#include "sequence/scenario/StepAction.h"

#include "engine/content/FieldReader.h"
#include "engine/object/Type.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <fmt/format.h>

namespace Quorvel
{
namespace
{
const Operation* FindFunction(const std::string& p_class, const std::string& p_function)
{
    // Only the part after the last dot counts: "A.B" is looked up as "B". Without a dot, rfind
    // returns npos, and npos + 1 wraps to 0, so the whole name stays.
    const Type* const type = Type::Find(p_class.substr(p_class.rfind('.') + 1));
    const Operation* const function = type ? type->FindOperation(p_function) : nullptr;
    return function && function->m_isStatic && function->m_bind ? function : nullptr;
}

Value EmptyValue(const Parameter& p_parameter)
{
    if (p_parameter.m_type == typeid(int))
        return 0;
    if (p_parameter.m_type == typeid(float))
        return 0.0f;
    return p_parameter.m_type == typeid(std::string) ? Value(std::string()) : Value();
}
} // namespace

void StepAction::SetActionFunction(const std::string& p_function)
{
    if (p_function == m_actionFunction)
        return;
    m_actionFunction = p_function;
    if (p_function.empty())
        m_actionValues.clear();
    const Operation* const function = FindFunction(m_targetedReflectionClass, p_function);
    if (!function)
        return;
    std::vector<Parameter> own;
    std::ranges::copy_if(function->m_parameters, std::back_inserter(own), &Parameter::IsAuthored);
    // Existing values keep their places and aren't checked against the new types. With three
    // values, a function with two authored parameters drops the last one, and a function with four
    // gets an empty fourth.
    m_actionValues.resize(std::min(m_actionValues.size(), own.size()));
    for (std::size_t i = m_actionValues.size(); i < own.size(); ++i)
        m_actionValues.push_back(EmptyValue(own[i]));
}

void StepAction::Execute()
{
    const auto self = Share(*this); // the call may end the action's own step
    const std::string name = fmt::format("{}.{}", m_targetedReflectionClass, m_actionFunction);
    const Operation* const function = FindFunction(m_targetedReflectionClass, m_actionFunction);
    if (!function)
        return Log::Warning("A scenario calls {}, which there isn't", name);
    // Content can't set these parameters. A StepAction is filled with this action; for another
    // type there is nothing to pass, so the call is given up.
    std::vector<void*> supplied;
    for (const Parameter& parameter : function->m_parameters)
        if (!parameter.IsAuthored() && parameter.m_type != typeid(StepAction))
            return Log::Warning("{} can't be called by a scenario", name);
        else if (!parameter.IsAuthored())
            supplied.push_back(this);
    std::string problem;
    AssetResolver resolver;
    const BoundCall call = function->m_bind(Value(Value::List(m_actionValues.begin(), m_actionValues.end())), &resolver, problem);
    if (!problem.empty())
        return Log::Warning("{} {}", name, problem);
    try
    {
        call(supplied);
    }
    catch (const std::exception& error)
    {
        Log::Warning("{} {}", name, error.what());
    }
}

std::string StepActions::Read(const Value& p_actions, Resolver* p_resolver)
{
    clear();
    _authored = p_actions;
    const Type& type = Type::Get(typeid(StepAction));
    for (const Value& authored : p_actions.Items())
    {
        const auto action = std::make_shared<StepAction>();
        for (const auto& [name, value] : authored.Members())
        {
            const Field* const field = type.FindField(name);
            const std::string problem = field ? field->Set(*action, value, p_resolver) : "no such field";
            // The action isn't in the list yet, hence the + 1: an error in the first one reads
            // "action 1". The actions read before it stay in the list.
            if (!problem.empty())
                return fmt::format("action {}, {}: {}", size() + 1, name, problem);
        }
        push_back(action);
    }
    return {};
}
} // namespace Quorvel
