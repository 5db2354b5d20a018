/*
 * Turns the game's JSON assets into tables that the rules can look up by key. The constructor
 * reads the units first, because camps and opponents name units by asset while the tables use name
 * keys. It then indexes the lists of the settings, builds the opponents with the capture points of
 * their maps, and at last joins the opponents to the campaign's stages. Level and ModifiersAtLevel
 * only search the finished records.
 */
#include "server/GameData.h"

#include "engine/object/Json.h"
#include "engine/platform/FileReplace.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

namespace
{
// The records stay whole, with the key field included, so a record that was found by key still
// tells its key.
Value ByKey(const Value& p_list, std::string_view p_key)
{
    Value records = Value::NewDictionary();
    for (const Value& record : p_list.Items())
        records.Set(record[p_key].AsText(), record);
    return records;
}

/// The number of capture points among the objects and their children.
int CountCapturePoints(const Value& p_objects)
{
    int count = 0;
    // An object with an Objective that has two children, one of them with an Objective too, gives
    // 1 + 1 = 2.
    for (const Value& object : p_objects.Items())
        count += (object["components"].Has("Objective") ? 1 : 0) + CountCapturePoints(object["children"]);
    return count;
}
} // namespace

Value Server::ReadContentFile(const std::filesystem::path& p_file)
{
    const auto text = ReadFile(p_file);
    if (!text)
        throw std::runtime_error(fmt::format("{} can't be read", p_file.string()));
    JsonResult content = ReadJson(*text);
    if (!content)
        throw std::runtime_error(fmt::format("{}:{}: {}", p_file.string(), content.m_line, content.m_error));
    // A member of a local variable isn't moved implicitly, so without std::move this would copy
    // the value.
    return std::move(content.m_value);
}

Server::GameData::GameData(const std::filesystem::path& p_folder)
    : m_units(Value::NewDictionary()), m_camps(Value::NewDictionary()), m_capturePoints(Value::NewDictionary()),
      m_opponents(Value::NewDictionary())
{
    const auto asset = [&](const Value& p_name) { return ReadContentFile(p_folder / (p_name.AsText() + ".json")); };
    const Value settings = asset("GlobalData");
    // From a unit's asset name to its name key. It must be complete before the camps and stages
    // below look up their units in it.
    Value nameKeys = Value::NewDictionary();
    for (const Value& name : settings["m_units"].Items())
    {
        const Value unit = asset(name);
        nameKeys.Set(name.AsText(), unit["m_nameKey"]);
        m_units.Set(unit["m_nameKey"].AsText(), unit);
    }
    const Value camps = asset(settings["m_campDataBase"]);
    for (Value camp : camps["m_unitCamps"].Items())
    {
        // Replaces the asset name by the name key, the form by which m_units is indexed.
        camp.Set("m_unit", nameKeys[camp["m_unit"].AsText()]);
        m_camps.Set(camp["m_nameKey"].AsText(), camp);
    }
    m_noticeMarker = settings["m_chatNoticeMarker"].AsText();
    m_mines = ByKey(settings["m_minesData"], "m_currency");
    m_storages = ByKey(settings["m_storagesData"], "m_currency");
    m_features = ByKey(settings["m_itemShop"], "m_nameKey");
    m_products = ByKey(settings["m_productData"], "m_androidId");
    m_outposts = ByKey(settings["m_outposts"], "m_mapNameKey");
    _unitsPerLevel = asset("PVEUnitEvolutionData")["m_unitEvolutionPerLevel"];

    for (const Value& name : settings["m_PVE"].Items())
    {
        const Value stage = asset(name);
        const Value& map = stage["m_plan"]["outpost_name_key"];
        // Stages can share a map, so its scene is read only for the first of them. The scenes lie
        // beside p_folder: for assets/data, the file comes from assets/scenes.
        if (!m_capturePoints.Has(map.AsText()))
            m_capturePoints.Set(
                map.AsText(), CountCapturePoints(ReadContentFile(p_folder.parent_path() / "scenes" / (map.AsText() + ".json"))["objects"]));
        Value opponent = Value::Of({{"m_map", map}});
        // Units and heroes are translated to name keys. The other two unlocks below are taken over
        // as they stand.
        for (const char* unit : {"m_unlockUnit", "m_unlockHero"})
            opponent.Set(unit, nameKeys[stage[unit].AsText()]);
        for (const char* other : {"m_unlockTurtle", "m_unlockBuilding"})
            opponent.Set(other, stage[other]);
        m_opponents.Set(stage["m_name"].AsText(), opponent);
    }
    m_campaign = settings["m_campaign"];
    // Needs the complete m_opponents. The loop variable is a copy, so this relies on copies of a
    // Value sharing their dictionary: Set must reach the record inside m_campaign.
    for (Value stage : m_campaign.Items())
        for (const auto& [key, value] : m_opponents[stage["m_nameKey"].AsText()].Members())
            stage.Set(key, value);
}

const Value& Server::GameData::Level(const Value& p_kind, int p_level)
{
    // Static, because the function returns a reference, which must stay valid when no level
    // matches.
    static const Value none;
    for (const Value& level : p_kind["m_evolutions"].Items())
        if (level["m_upgrade"]["m_level"].AsInt() == p_level)
            return level;
    return none;
}

Value Server::GameData::ModifiersAtLevel(const Value& p_unit, int p_level) const
{
    Value names = Value::NewList();
    // Adds the modifiers of the first record that the condition accepts, and nothing when there is
    // none.
    const auto learn = [&](const auto& p_isMeant)
    {
        const auto& records = m_units[p_unit.AsText()]["m_evolutions"].Items();
        if (const auto record = std::ranges::find_if(records, p_isMeant); record != records.end())
            for (const Value& name : (*record)["m_mutagens"].Items())
                names.Add(name);
    };
    const auto isOfLevel = [](const Value& p_record, const Value& p_wanted) { return p_record["m_upgrade"]["m_level"] == p_wanted; };
    learn([&](const Value& p_record) { return p_record["m_sortType"].AsText() == "Stat" && isOfLevel(p_record, p_level); });
    // The list begins with level 1, so level 3 is at index 2. p_level must be at least 1, as 0
    // would wrap to a huge index. The records named here have a level of their own, which can
    // differ from p_level.
    for (const Value& unit : _unitsPerLevel[static_cast<std::size_t>(p_level - 1)]["m_unitEvolutions"].Items())
        if (unit["m_unitNameKey"] == p_unit)
            for (const Value& id : unit["m_unitEvolutionIDs"].Items())
                learn([&](const Value& p_record) { return p_record["m_name"] == id["m_name"] && isOfLevel(p_record, id["m_level"]); });
    return names;
}
