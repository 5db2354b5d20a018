/*
 * Holds a unit's stats together with its active modifiers and recomputes a stat when either its
 * default or its modifiers change. A table maps each int or float stat's name to a place, meaning
 * its type, whether it was added later, and its index in the matching vector. Changes to modifiers
 * go through _mutagenActived first and then through Evaluate, which updates just the stat that the
 * modifier names. The order of that list matters, as it decides between replacing modifiers of
 * equal rank.
 */
#include "army/stat/VariableBundle.h"

#include "army/stat/MutagenDataBase.h"

#include <algorithm>
#include <set>

const IVariable* VariableBundle::Get(std::string_view p_key)
{
    const Place* place = Find(p_key);
    if (!place)
        return nullptr;
    // The two pointer types have no common type of their own, so one is cast to the base and the
    // other converts to it.
    return place->m_isInt ? static_cast<const IVariable*>(&At<VariableInt>(*place)) : &At<VariableFloat>(*place);
}

void VariableBundle::BuildTable()
{
    _init = true;
    auto enter = [this](auto& p_variables, bool p_isInt)
    {
        for (std::uint32_t i = 0; i < p_variables.size(); ++i)
        {
            p_variables[i].Evaluate(_mutagenActived);
            // A later entry replaces an earlier one of the same name, so a name found in both
            // lists ends up as the float. Indices are stored because pointers would break when a
            // vector grows.
            _variables.insert_or_assign(p_variables[i].m_name, Place{p_isInt, false, i});
        }
    };
    enter(m_intVariables, true);
    enter(m_floatVariables, false);
}

void VariableBundle::Evaluate(std::string_view p_key)
{
    const auto found = _variables.find(p_key);
    if (found == _variables.end())
        return;
    if (found->second.m_isInt)
        At<VariableInt>(found->second).Evaluate(_mutagenActived);
    else
        At<VariableFloat>(found->second).Evaluate(_mutagenActived);
}

template <class T>
void VariableBundle::SetDefault(std::string_view p_key, T p_value)
{
    constexpr bool kIsInt = std::is_same_v<T, int>;
    if (const Place* place = Find(p_key))
    {
        // A stat stays int or float, whatever the type of the new default.
        if (place->m_isInt)
            At<VariableInt>(*place).m_defaultValue = ::Value(p_value).AsInt();
        else
            At<VariableFloat>(*place).m_defaultValue = static_cast<float>(p_value);
        // The value is cached, so a new default shows only after another evaluation.
        Evaluate(p_key);
        return;
    }
    auto add = [&](auto& p_added)
    {
        // The size is taken before the element is appended, which makes it the index of the new
        // element.
        _variables.emplace(p_key, Place{kIsInt, true, static_cast<std::uint32_t>(p_added.size())});
        p_added.emplace_back(std::string(p_key), p_value);
    };
    if constexpr (kIsInt)
        add(_addedInts);
    else
        add(_addedFloats);
}
template void VariableBundle::SetDefault(std::string_view, int);
template void VariableBundle::SetDefault(std::string_view, float);

void VariableBundle::RemoveDefaultValue(std::string_view p_key)
{
    // Only the table entry goes. The variable stays in its vector, because erasing it would shift
    // the indices of those behind it.
    if (Find(p_key))
        _variables.erase(_variables.find(p_key));
}

void VariableBundle::InitWithBundle(const VariableBundle* p_base)
{
    if (!p_base)
        return;
    // Given itself, the bundle only rebuilds its table; copying would append to the vectors while
    // looping over them.
    if (p_base != this)
    {
        // The modifiers replace those held here and must be in place before BuildTable, which
        // evaluates with them. The stats are appended instead, so among stats of one type the
        // base's wins over an earlier one of the same name.
        _mutagenActived = p_base->_mutagenActived;
        for (const VariableInt& variable : p_base->m_intVariables)
            m_intVariables.emplace_back(variable.m_name, variable.m_defaultValue);
        for (const VariableFloat& variable : p_base->m_floatVariables)
            m_floatVariables.emplace_back(variable.m_name, variable.m_defaultValue);
    }
    BuildTable();
}

void VariableBundle::AddMutagen(std::string_view p_mutagenName)
{
    AddMutagen(MutagenDataBase::Mutagen(p_mutagenName));
}

void VariableBundle::AddMutagen(const Mutagen& p_mutagen)
{
    // A record counts once however often it is added: adding an Add of 5 twice raises the stat by
    // 5. An unknown name arrives here as null and is ignored.
    if (!p_mutagen || std::ranges::count(_mutagenActived, p_mutagen))
        return;
    _mutagenActived.push_back(p_mutagen);
    Evaluate(p_mutagen->m_variableName);
}

void VariableBundle::AddMutagens(const std::vector<std::string>& p_mutagenNames)
{
    for (const std::string& name : p_mutagenNames)
        AddMutagen(name);
}

void VariableBundle::AddMutagens(const std::vector<Mutagen>& p_mutagens)
{
    for (const Mutagen& mutagen : p_mutagens)
        AddMutagen(mutagen);
}

void VariableBundle::RemoveMutagen(std::string_view p_mutagenName)
{
    const Mutagen mutagen = MutagenDataBase::Mutagen(p_mutagenName);
    // Erase returns how many entries it removed, so the stat is recomputed only if the modifier
    // was active.
    if (mutagen && std::erase(_mutagenActived, mutagen))
        Evaluate(mutagen->m_variableName);
}

bool VariableBundle::HasMutagen(std::string_view p_mutagenName) const
{
    return std::ranges::any_of(_mutagenActived, [&](const Mutagen& p_each) { return p_each->m_name == p_mutagenName; });
}

std::vector<std::string> VariableBundle::MutagensNameFullList() const
{
    std::vector<std::string> names;
    for (const Mutagen& mutagen : _mutagenActived)
        names.push_back(mutagen->m_name);
    return names;
}

std::vector<std::string> VariableBundle::MutagensName() const
{
    std::vector<std::string> names;
    std::set<std::string_view> replaced;
    // Walks from the newest to the oldest and keeps just the newest Set of each stat, along with
    // all modifiers of other modes. With Set A, Add B and Set C on one stat, it collects C and B,
    // skips A, and the reversal below returns B, C.
    for (auto i = _mutagenActived.rbegin(); i != _mutagenActived.rend(); ++i)
        if ((*i)->m_mode != MutagenData::MutagenMode::Set || replaced.insert((*i)->m_variableName).second)
            names.push_back((*i)->m_name);
    std::ranges::reverse(names);
    return names;
}

Value VariableBundle::SerializeToDictionnary(bool p_defaultValues)
{
    Value stats = Value::NewDictionary();
    auto write = [&](auto& p_variables)
    {
        for (auto& variable : p_variables)
        {
            // Bool stats aren't in the table, so adding or removing a modifier doesn't update
            // them; evaluating here brings them up to date.
            variable.Evaluate(_mutagenActived);
            // The first stat of a name is kept, in the order int, float, bool.
            if (!stats.Has(variable.m_name))
                stats.Set(variable.m_name, p_defaultValues ? variable.m_defaultValue : variable.Value());
        }
    };
    write(m_intVariables);
    write(m_floatVariables);
    write(m_boolVariables);
    return stats;
}
