/*
 * Reads modifier records from JSON, writes them back and finds them by name. ParseData fills the
 * plain list m_mutagens and then rebuilds the look-up table from it, while the static Mutagen
 * builds that table on demand for the instance in the global settings. The table holds shared
 * copies, so changing m_mutagens has no effect on lookups until InitMutagens(true) runs.
 */
#include "army/stat/MutagenDataBase.h"

#include "core/util/Reading.h"
#include "engine/object/Json.h"
#include "session/GlobalDataManager.h"

#include <boost/algorithm/string/predicate.hpp>

namespace
{
using Mode = MutagenData::MutagenMode;

// Any action other than "add" or "sub" counts as Set, including an unknown one.
Mode ModeOf(std::string_view p_action)
{
    return p_action == "add" ? Mode::Add : p_action == "sub" ? Mode::Sub : Mode::Set;
}

MutagenData ReadMutagen(const Value& p_record)
{
    const Value& effect = p_record["effect"];
    MutagenData mutagen;
    mutagen.m_name = p_record["name_key"].ToText();
    mutagen.m_variableName = effect["param"].ToText();
    mutagen.m_rank = Reading::Integer(effect, "rank");

    // With the value "true" or "false", the action doesn't matter.
    const std::string value = effect["value"].ToText();
    if (boost::algorithm::iequals(value, "true"))
        mutagen.m_mode = Mode::Enable;
    else if (boost::algorithm::iequals(value, "false"))
        mutagen.m_mode = Mode::Disable;
    else
    {
        // The text is parsed as JSON again, so a quoted number is accepted like a plain one: "0.5"
        // gives 0.5.
        const Value amount = ReadJson(value).m_value;
        if (!amount.IsNumber())
            Reading::Fail("a number or a truth value", "value");
        mutagen.m_value = amount.AsFloat();
        mutagen.m_mode = ModeOf(effect["action"].ToText());
    }
    return mutagen;
}
} // namespace

Value MutagenData::SerializeToDictionnary() const
{
    Value effect = Value::Of({{"rank", m_rank}, {"param", m_variableName}});
    switch (m_mode)
    {
    case Mode::Add:
    case Mode::Sub:
    case Mode::Set:
        effect.Set("action", m_mode == Mode::Add ? "add" : m_mode == Mode::Sub ? "sub" : "set");
        effect.Set("value", m_value);
        break;
    case Mode::Enable:
    // Both modes are written with the action "set"; the truth value alone tells them apart, and
    // ReadMutagen turns true back into Enable and false into Disable.
    case Mode::Disable:
        effect.Set("action", "set");
        effect.Set("value", m_mode == Mode::Enable);
        break;
    }
    return Value::Of({{"name_key", m_name}, {"effect", effect}});
}

Mutagen MutagenDataBase::Mutagen(std::string_view p_mutagenName)
{
    const std::shared_ptr<MutagenDataBase>& table = GlobalDataManager::Data().m_mutagenDataBase;
    if (!table)
        return nullptr;
    table->InitMutagens(false);
    const auto found = table->_mutagens.find(p_mutagenName);
    return found == table->_mutagens.end() ? nullptr : found->second;
}

void MutagenDataBase::InitMutagens(bool p_reset)
{
    if (!_mutagens.empty() && !p_reset)
        return;
    _mutagens.clear();
    // Each rebuild creates new objects, even for unchanged records. Pointers handed out earlier
    // stay valid but no longer equal those in the table.
    for (const MutagenData& mutagen : m_mutagens)
        _mutagens.insert_or_assign(mutagen.m_name, std::make_shared<const MutagenData>(mutagen));
}

void MutagenDataBase::ParseData(std::string_view p_json)
{
    m_mutagens.clear();
    const Value records = ReadJson(p_json).m_value;
    for (const Value& record : records.Items())
    {
        const Value& effect = record["effect"];
        // A record that lacks one of these keys is skipped without an error.
        if (record.Has("name_key") && effect.Has("param") && effect.Has("value") && effect.Has("action") && effect.Has("rank"))
            m_mutagens.push_back(ReadMutagen(record));
    }
    // The reset is needed because a table filled earlier would otherwise be kept and still return
    // the old records.
    InitMutagens(true);
}

Value MutagenDataBase::SerializeToDictionnary() const
{
    Value records = Value::NewDictionary();
    for (const MutagenData& mutagen : m_mutagens)
        records.Set(mutagen.m_name, mutagen.SerializeToDictionnary());
    return records;
}
