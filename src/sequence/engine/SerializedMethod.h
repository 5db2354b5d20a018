#pragma once
// A call of a library function as a sequence's author wrote it: ["ApplyDamage", "@targets", "Normal", "Close", false].
//
// A library is a class of described static functions that the asset "SequenceSystemSetting" names; the names of functions
// are unique over all libraries. The authored values are read into the function's own types when the asset is loaded, so
// that a call converts nothing. The step supplies more arguments, such as the running sequence: a function declares
// only those that it needs, anywhere in its parameter list.
//
// How ["Delay", 0.5, "Hit"] becomes a call of Delay(Sequence&, float p_time, const EventName&, const NotificationParameter&):
// 1. The asset is loaded. The step's field is a Method<Sequence, const CustomStep, const NotificationParameter>: what it supplies.
// 2. Read finds Delay in the libraries and notes which supplied arguments it declares, here the first and the third. The parameters
//    that are left are the author's: Read binds 0.5 and "Hit" to them, in their own types.
// 3. The step runs and calls Invoke with all that it supplies. Call passes on the noted arguments, and the bound function adds the rest.
#include "engine/object/Type.h"

#include <optional>
#include <span>
#include <string>
#include <typeindex>
#include <vector>

template <class T, class Enabled>
struct FieldCodec;

class SerializedMethod
{
public:
    const std::string& ActionFunction() const { return _call[0].AsText(); }
    /// The call as authored: the function's name, then its values.
    const Value& ActionValues() const { return _call; }
    /// The texts authored for parameters of one type.
    std::vector<std::string_view> TextsFor(std::type_index p_type) const;

    /// Reads the call and returns what is wrong, or an empty text. A wrong call does nothing. p_supplied has the order of Method's
    /// arguments.
    std::string Read(const Value& p_call, std::span<const std::type_index> p_supplied, Resolver* p_resolver);

protected:
    std::optional<Value> Call(std::span<void* const> p_supplied) const;

private:
    Value _call = Value::NewList();
    std::span<const Parameter> _parameters;
    BoundCall _bound;
    std::vector<unsigned char> _wanted; ///< indices of the supplied arguments that the function takes, in its own order
};

/// The call of a step that supplies arguments of these types.
template <class... Supplied>
class Method : public SerializedMethod
{
public:
    /// The function's result; none when the function is missing or has failed. Failures are logged, and the sequence goes on.
    std::optional<Value> Invoke(Supplied&... p_supplied) const
    {
        void* const supplied[] = {const_cast<void*>(static_cast<const void*>(&p_supplied))...};
        return Call(supplied);
    }
};

template <class... Supplied>
struct FieldCodec<Method<Supplied...>, void>
{
    static std::string_view Kind() { return "a call like [\"Delay\", 0.5, \"Hit\"]"; }
    static Value Get(const Method<Supplied...>& p_field) { return p_field.ActionValues(); }
    static std::string Set(Method<Supplied...>& p_field, const Value& p_value, Resolver* p_resolver)
    {
        static const std::type_index types[] = {typeid(Supplied)...};
        return p_field.Read(p_value, types, p_resolver);
    }
    static void Copy(const Method<Supplied...>& p_from, Method<Supplied...>& p_to, const CopyMap&) { p_to = p_from; }
};
