#pragma once
// One named stat of a unit: a default, and the value that the active modifiers make of it.
//
// A VariableBundle holds the stats of a unit and keeps their values up to date: read them through it.
#include "army/stat/MutagenData.h"

#include <boost/describe.hpp>
#include <span>
#include <string>

class IVariable
{
public:
    virtual ~IVariable() = default;
    /// Applies those modifiers that name this stat.
    virtual void Evaluate(std::span<const Mutagen> p_mutagens) = 0;

    BOOST_DESCRIBE_CLASS(IVariable, (), (), (), ())
};

template <class T>
class Variable : public IVariable
{
public:
    std::string m_name;
    T m_defaultValue{};

    Variable() = default;
    Variable(std::string p_name, T p_value) : m_name(std::move(p_name)), m_defaultValue(p_value) {}

    /// The result of the last Evaluate; before the first one, the default.
    T Value() const
    {
        if (!_init)
        {
            _cachedValue = m_defaultValue;
            _init = true;
        }
        return _cachedValue;
    }
    void Evaluate(std::span<const Mutagen> p_mutagens) override;

private:
    mutable T _cachedValue{};
    mutable bool _init = false;

    BOOST_DESCRIBE_CLASS(Variable, (IVariable), (m_name, m_defaultValue), (), ())
};

using VariableInt = Variable<int>;
using VariableFloat = Variable<float>;
using VariableBool = Variable<bool>;
