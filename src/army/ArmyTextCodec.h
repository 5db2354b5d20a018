#pragma once
// Lets described classes have ready-made armies as fields. Include it where such a class is registered.
#include "army/ArmyText.h"
#include "engine/object/FieldCodec.h"
#include "engine/object/Json.h"

template <>
struct FieldCodec<ArmyText> : PlainCopy<ArmyText>
{
    static std::string_view Kind() { return "an army with its \"squads\""; }
    static Value Get(const ArmyText& p_field) { return static_cast<const std::string&>(p_field); }
    static std::string Set(ArmyText& p_field, const Value& p_value, Resolver*)
    {
        if (p_value.IsText())
        {
            p_field = p_value.AsText();
            return {};
        }
        if (!p_value["squads"].IsList())
            return FieldHelp::Expected(Kind(), p_value);
        // The server's JSON holds the data of each squad as a text.
        const Value army = p_value.Copy();
        for (Value squad : army["squads"].Items())
            if (squad["data"].IsDictionary())
                squad.Set("data", WriteJson(squad["data"]));
        p_field = WriteJson(army);
        return {};
    }
};
