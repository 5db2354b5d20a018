#pragma once
// The named stats of a unit or of a kind of unit ("move.speed", "hp"), with the modifiers that are active on them.
//
// Unit definitions fill it; InitWithBundle copies it to the set of a side, and from there to each unit. Copies are independent. Reading a
// stat is one look-up. Boolean stats are only serialised: neither copied nor found by name.
#include "army/stat/Variable.h"
#include "engine/object/Value.h"

#include <cstdint>
#include <string_view>
#include <unordered_map>
#include <vector>

class VariableBundle
{
public:
    std::vector<VariableInt> m_intVariables;
    std::vector<VariableFloat> m_floatVariables;
    std::vector<VariableBool> m_boolVariables;

    /// The int or float stat of this name; null when there is none. Use the pointer at once: adding a stat may invalidate it.
    const IVariable* Get(std::string_view p_key);
    /// The stat if it has this class, else null: Get<VariableFloat>("move.speed").
    template <class V>
    const V* Get(std::string_view p_key)
    {
        const Place* place = Find(p_key);
        return place && place->m_isInt == std::is_same_v<V, VariableInt> ? &At<V>(*place) : nullptr;
    }
    /// The value of the stat if it has this type, else p_fallback: Read<float>("move.speed", 1).
    template <class T>
    T Read(std::string_view p_key, T p_fallback = {})
    {
        const auto* variable = Get<Variable<T>>(p_key);
        return variable ? variable->Value() : p_fallback;
    }
    bool Has(std::string_view p_key) { return Find(p_key) != nullptr; }

    /// Changes a default, or adds a stat that is found by name but neither serialised nor copied by InitWithBundle.
    void SetDefaultValue(std::string_view p_key, float p_defaultValue) { SetDefault(p_key, p_defaultValue); }
    void SetDefaultValue(std::string_view p_key, int p_defaultValue) { SetDefault(p_key, p_defaultValue); }
    /// The stat is no longer found by name.
    void RemoveDefaultValue(std::string_view p_key);

    /// Replaces the active modifiers with those of p_base, and adds copies of its int and float stats. Does nothing for null.
    void InitWithBundle(const VariableBundle* p_base);

    /// Does nothing for a modifier that is unknown or already active.
    void AddMutagen(std::string_view p_mutagenName);
    void AddMutagen(const Mutagen& p_mutagen);
    void AddMutagens(const std::vector<std::string>& p_mutagenNames);
    void AddMutagens(const std::vector<Mutagen>& p_mutagens);
    void RemoveMutagen(std::string_view p_mutagenName);
    bool HasMutagen(std::string_view p_mutagenName) const;

    /// The names of the active modifiers, in the order of their activation.
    std::vector<std::string> MutagensNameFullList() const;
    /// The names for the server: of several Set modifiers of one stat, only the last one.
    std::vector<std::string> MutagensName() const;

    /// Every stat of the three lists by name, with its value or its default.
    Value SerializeToDictionnary(bool p_defaultValues);

private:
    /// Where a stat is stored: an index, which stays valid when bundles are copied and lists grow.
    struct Place
    {
        bool m_isInt;
        bool m_isAdded; ///< added by SetDefaultValue
        std::uint32_t m_index;
    };
    struct TextHash : std::hash<std::string_view>
    {
        using is_transparent = void;
    };

    const Place* Find(std::string_view p_key)
    {
        if (!_init)
            BuildTable();
        const auto found = _variables.find(p_key);
        return found == _variables.end() ? nullptr : &found->second;
    }
    template <class V>
    V& At(const Place& p_place)
    {
        if constexpr (std::is_same_v<V, VariableInt>)
            return (p_place.m_isAdded ? _addedInts : m_intVariables)[p_place.m_index];
        else
            return (p_place.m_isAdded ? _addedFloats : m_floatVariables)[p_place.m_index];
    }
    void BuildTable();
    template <class T>
    void SetDefault(std::string_view p_key, T p_value);
    void Evaluate(std::string_view p_key);

    std::vector<Mutagen> _mutagenActived; ///< in the order of their activation
    std::unordered_map<std::string, Place, TextHash, std::equal_to<>> _variables;
    std::vector<VariableInt> _addedInts;
    std::vector<VariableFloat> _addedFloats;
    bool _init = false;

    BOOST_DESCRIBE_CLASS(VariableBundle, (), (m_intVariables, m_floatVariables, m_boolVariables), (), ())
};
