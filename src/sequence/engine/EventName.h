#pragma once
// A parameter that names an event which the function raises later, as in Delay. It is a plain text, but tells the check of assets that the
// sequence must have steps for this event.
#include "engine/object/Value.h"

#include <string>

class CopyMap;
class Resolver;
template <class T, class Enabled>
struct FieldCodec;

class EventName : public std::string
{
    using std::string::string;
};

template <>
struct FieldCodec<EventName, void>
{
    static std::string_view Kind() { return "an event of the sequence"; }
    static Value Get(const EventName& p_field) { return std::string(p_field); }
    static std::string Set(EventName& p_field, const Value& p_value, Resolver*)
    {
        if (!p_value.IsText())
            return "expected an event, found " + p_value.ToText();
        p_field.assign(p_value.AsText());
        return {};
    }
    static void Copy(const EventName& p_from, EventName& p_to, const CopyMap&) { p_to = p_from; }
};
