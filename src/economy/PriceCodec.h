#pragma once
// Lets described classes have prices as fields. Include it where such a class is registered.
#include "economy/Price.h"
#include "engine/object/FieldCodec.h"

template <>
struct FieldCodec<Price> : PlainCopy<Price>
{
    static std::string_view Kind() { return "a price like {\"Premium\": 5}"; }
    static Value Get(const Price& p_field) { return p_field.JSON(); }
    static std::string Set(Price& p_field, const Value& p_value, Resolver*)
    {
        bool good = p_value.IsDictionary();
        for (const auto& [currency, amount] : p_value.Members())
            good = good && EnumFrom<CurrencyType>(currency) && amount.GetKind() == Value::Kind::Int;
        if (!good)
            return FieldHelp::Expected(Kind(), p_value);
        p_field = Price(p_value);
        return {};
    }
};
