// Writes armies and squads as JSON, for the server and for replays. ParserArmy reads it.
#include "army/Army.h"
#include "army/PVEUnitEvolutionData.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/skill/ISquadBonus.h"
#include "core/util/VectorText.h"
#include "engine/object/Json.h"
#include "net/parser/ParserArmy.h"
#include "plan/order/Order.h"
#include "session/SessionState.h"
#include "session/debug/DebugMode.h"
#include "world/Map.h"

#include <boost/algorithm/string/join.hpp>
#include <cmath>

namespace
{
// Copies the names into a list in their order; an empty vector gives an empty list, not None.
Value NamesToJson(const std::vector<std::string>& p_names)
{
    return Value(Value::List(p_names.begin(), p_names.end()));
}

// A unit without names still gets its key, with an empty list. JSONUnitEvolutions differs here, as
// it leaves such units out.
Value TableToJson(const ModifierTable& p_table)
{
    Value json = Value::NewDictionary();
    for (const auto& [unit, names] : p_table)
        json.Set(unit, NamesToJson(names));
    return json;
}

/// None when the text is empty.
Value TextOrNone(const std::string& p_text)
{
    return p_text.empty() ? Value() : Value(p_text);
}
} // namespace

// A p_unitsLevel above 0 means a scripted army: squads are then written even without a hero or
// troops, and the modifiers are worked out for that level. At 0 or below, the modifiers come from
// the army itself or from the user's bundles.
Value Army::JSON(bool p_passive, int p_unitsLevel, bool p_fullTroops)
{
    Value json = Value::NewDictionary();
    if (p_passive)
    {
        json.Set("outpost_name_key", m_map ? Value(m_map->m_nameKey) : Value());
        json.Set("id", TextOrNone(m_id));
        json.Set("index", m_index);
    }
    json.Set("squads", JSONSquads(p_passive, p_unitsLevel > 0, p_fullTroops));

    if (p_unitsLevel > 0)
    {
        // The key is left out when no unit has modifiers at this level, while the two branches
        // below write it even for an empty table.
        if (const Value modifiers = JSONUnitEvolutions(p_unitsLevel); modifiers.Size() > 0)
            json.Set("modifiers", modifiers);
    }
    else if (p_passive || Session::State() != UserState::PlayingActive)
        json.Set("modifiers", TableToJson(m_modifiers));
    else
        json.Set("modifiers", TableToJson(UnitsBundleManager::GetUserModifiers(Share(*this))));
    return json;
}

// Squads that return None are skipped, so the list can be shorter than m_squads. A place in the
// list is therefore no squad index; the "number" inside each squad's data keeps that.
Value Army::JSONSquads(bool p_passive, bool p_PVE, bool p_fullTroops)
{
    Value squads = Value::NewList();
    for (const auto& squad : m_squads)
        if (const Value json = squad->JSON(p_passive, p_PVE, p_fullTroops); !json.IsNone())
            squads.Add(json);
    return squads;
}

// Units are keyed by name key, so ten soldiers of one troop give one entry. Heroes go into the
// same table.
Value Army::JSONUnitEvolutions(int p_level) const
{
    Value modifiers = Value::NewDictionary();
    const auto add = [&](const std::shared_ptr<UnitData>& p_unit)
    {
        // The null test is needed for squads without a hero.
        if (!p_unit || modifiers.Has(p_unit->m_nameKey))
            return;
        if (const auto names = PVEUnitEvolutionData::GetModifierListForUnit(p_unit, p_level); !names.empty())
            modifiers.Set(p_unit->m_nameKey, NamesToJson(names));
    };
    for (const auto& squad : m_squads)
    {
        for (const auto& unit : squad->m_units)
            add(unit);
        add(squad->m_hero);
    }
    return modifiers;
}

// Copies by writing the army and parsing the text again, so the copy has only what JSON writes.
// Squads without a hero or troops are lost unless debug mode is on. The origin must not be null.
std::shared_ptr<Army> Army::CopyArmy(const std::shared_ptr<Army>& p_origin, TeamPlayer p_team)
{
    return ParserArmy::ParseArmy(p_origin->JSON(p_team == TeamPlayer::Passive, 0, false), p_team);
}

Value Squad::JSON(bool p_passive, bool p_PVE, bool p_fullTroops)
{
    const auto type = UnitType();
    if ((!m_hero || !type) && !p_PVE && !DebugMode::IsDebugMode())
        return {};

    Value units = Value::NewList();
    if (type)
    {
        const auto isOfType = [&](const auto& p_unit) { return p_unit->m_nameKey == type->m_nameKey; };
        const int present = static_cast<int>(std::ranges::count_if(m_units, isOfType));
        // Counts the troops present, or the most that the hero can lead: with 7 present and room
        // for 10, p_fullTroops writes 10, otherwise 7.
        units.Add(Value::Of({{"name_key", type->m_nameKey}, {"quantity", p_fullTroops ? MaxNumberOfUnit(m_hero, type) : present}}));
    }
    Value json = Value::Of({{"units", units}});
    if (m_hero)
    {
        json.Set("hero", m_hero->m_nameKey);
        const auto army = GetArmy();
        // An attacking squad takes the hero's level from the evolutions container, a defending one
        // from its army. A defending squad without an army gets no level.
        if (!p_passive)
            json.Set("level", UnitEvolutionsContainer::GetUnitLevel(m_hero));
        else if (army)
            json.Set("level", army->LevelForUnit(m_hero));
    }
    json.Set("data", GetDataString(p_passive));
    return json;
}

// Returns JSON as text, which the squad's JSON then holds as a string. Not a plain getter: it can
// rebuild m_metaData.
std::string Squad::GetDataString(bool p_passive)
{
    Value data = Value::Of({{"number", m_index}});
    if (const auto& type = UnitType())
        data.Set("unit_type", type->m_nameKey);
    // A position with an infinite or NaN coordinate leaves out the whole deployment, and the order
    // with it.
    if (p_passive && std::isfinite(_position.x) && std::isfinite(_position.y) && std::isfinite(_position.z))
    {
        Value deployment = Value::Of({{"position", VectorText(_position)}});
        if (m_order)
            deployment.Set("command", m_order->JSON());
        data.Set("deployment", deployment);
    }
    // A plan can be saved while its squads aren't in a scene and have no tokens. Then the earlier texts are kept.
    if (m_group || !m_bonuses.empty())
        m_metaData.clear();
    // Appends to the list emptied above, so repeated calls don't pile up the same texts.
    for (const auto& bonus : m_bonuses)
        m_metaData.push_back(bonus->JSON());
    data.Set("bonus", boost::algorithm::join(m_metaData, ";"));
    return WriteJson(data);
}
