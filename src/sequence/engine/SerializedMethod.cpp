/*
 * Turns an authored call into a bound function once, in Read, so that Call only has to pick the
 * supplied arguments and run it. The indices in _wanted link the two: they refer to positions in
 * p_supplied, which must have the same order in both methods.
 */
#include "sequence/engine/SerializedMethod.h"

#include "engine/platform/Log.h"
#include "sequence/engine/SequenceSystemSetting.h"

#include <algorithm>

std::string SerializedMethod::Read(const Value& p_call, std::span<const std::type_index> p_supplied, Resolver* p_resolver)
{
    *this = {};
    // The reset above drops any earlier call, so a failure from here on leaves nothing bound.
    if (!p_call[0].IsText())
        return "expected a call like [\"Delay\", 0.5, \"Hit\"], found " + p_call.ToText();
    _call = p_call;
    const std::string& name = ActionFunction();
    const Operation* const function = SequenceSystemSetting::FindFunction(name);
    if (!function)
        return fmt::format("there is no function \"{}\"", name);

    for (const Parameter& parameter : function->m_parameters)
    {
        // For supplied types at positions 0, 1 and 2, a function that declares the first and the
        // third gets _wanted {0, 2}.
        const auto supplied = std::ranges::find(p_supplied, parameter.m_type);
        if (!parameter.IsAuthored() && supplied == p_supplied.end())
            return fmt::format("{} can't be called by this kind of step", name);
        if (!parameter.IsAuthored())
            _wanted.push_back(static_cast<unsigned char>(supplied - p_supplied.begin()));
    }
    const Value::List& items = _call.Items();
    std::string problem;
    // Skips the function's name: ["Delay", 0.5, "Hit"] binds [0.5, "Hit"].
    _bound = function->m_bind(Value(Value::List(items.begin() + 1, items.end())), p_resolver, problem);
    // Only a view: the function's description must outlive this object.
    _parameters = function->m_parameters;
    return problem.empty() ? problem : fmt::format("{} {}", name, problem);
}

std::optional<Value> SerializedMethod::Call(std::span<void* const> p_supplied) const
{
    if (!_bound)
        return std::nullopt;
    void* wanted[8]; // more than any step supplies
    // _wanted may hold at most eight indices, the size of the array.
    std::ranges::transform(_wanted, wanted, [&](unsigned char p_index) { return p_supplied[p_index]; });
    try
    {
        return _bound({wanted, _wanted.size()});
    }
    catch (const std::exception& error)
    {
        Log::Warning("{} {}", ActionFunction(), error.what());
        return std::nullopt;
    }
}

std::vector<std::string_view> SerializedMethod::TextsFor(std::type_index p_type) const
{
    std::vector<std::string_view> texts;
    std::size_t authored = 0;
    // The counter advances for each authored parameter, whatever its type, and starts at 1 because
    // _call[0] is the name. The returned views point into the stored call.
    for (const Parameter& parameter : _parameters)
        if (parameter.IsAuthored())
            if (const Value& value = _call[++authored]; parameter.m_type == p_type)
                texts.push_back(value.AsText());
    return texts;
}
