/*
 * Converts Price and optional Money fields to and from objects keyed by currency name. Set returns
 * an empty string on success and a message on failure, and writes the field only after the whole
 * value has passed.
 */
#pragma once
// Lets described classes have prices and single amounts as fields. Include it where such a class is registered.
#include "economy/Price.h"
#include "engine/object/FieldCodec.h"

template <>
struct FieldCodec<Price> : PlainCopy<Price>
{
    static std::string_view Kind() { return "a price like {\"Premium\": 5}"; }
    static Value Get(const Price& p_field) { return p_field.JSON(); }
    static std::string Set(Price& p_field, const Value& p_value, Resolver*)
    {
        // Stricter than the constructor of Price, which skips what it doesn't know: here one
        // unknown currency or one amount of another kind than Int rejects the whole value. An
        // empty object passes as a price without amounts.
        bool good = p_value.IsDictionary();
        for (const auto& [currency, amount] : p_value.Members())
            good = good && EnumFrom<CurrencyType>(currency) && amount.GetKind() == Value::Kind::Int;
        if (!good)
            return FieldHelp::Expected(Kind(), p_value);
        p_field = Price(p_value);
        return {};
    }
};

template <>
struct FieldCodec<std::optional<Money>> : PlainCopy<std::optional<Money>>
{
    static std::string_view Kind() { return "an amount like {\"Premium\": 5}"; }
    static Value Get(const std::optional<Money>& p_field)
    {
        return p_field ? Price(p_field->m_currency, p_field->m_value).JSON() : Value();
    }
    static std::string Set(std::optional<Money>& p_field, const Value& p_value, Resolver* p_resolver)
    {
        // Reuses the checks for prices, then insists on exactly one currency, so {} and an object
        // with two currencies both fail.
        Price price;
        if (!FieldCodec<Price>::Set(price, p_value, p_resolver).empty() || price.m_values.size() != 1)
            return FieldHelp::Expected(Kind(), p_value);
        p_field = price.m_values.front();
        return {};
    }
};
