#include "plan/replay/Replay.h"

#include "battle/flow/CommandData.h"
#include "battle/flow/CommandSystem.h"
#include "battle/map/Map.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMove.h"
#include "core/util/Reading.h"
#include "engine/object/SceneObject.h"
#include "session/Session.h"

#include <algorithm>

namespace
{
constexpr const char* kMandatoryKeys[] = {"id",          "map_name_key", "created_at",       "passive_user_is_victorious",
                                          "active_user", "url",          "passive_user_loot"};
}

bool Replay::DictionaryIsValid(const Value& p_dictionary)
{
    return std::ranges::all_of(kMandatoryKeys, [&](const char* p_key) { return p_dictionary.Has(p_key); });
}

Replay::Replay(const Value& p_dictionary) : Replay()
{
    const auto text = [&](const char* p_key) { return p_dictionary[p_key].ToText(); };
    const auto integer = [&](const char* p_key) { return Reading::TryInteger(p_dictionary, p_key).value_or(0); };
    m_id = text("id");
    m_date = integer("created_at");
    m_index = integer("battle_plan_index");
    m_fileUrl = text("url");
    m_passiveUserLoot = Price(p_dictionary["passive_user_loot"]);
    m_userActiveName = text("active_user");
    m_userPassiveName = text("passive_user");
    m_userPassiveWin = Reading::Truth(p_dictionary, "passive_user_is_victorious");
    m_unharvestedMoney = Price(p_dictionary["passive_user_auto_harvest"]);
    m_leaguePoint = integer("passive_user_league_points");
    m_shared = Reading::Truth(p_dictionary, "shared");

    const std::string type = text("game_type");
    m_battleType = type == "conquest:pvp" ? BattleType::ConquestPVP : BattleType::RaidPVP;
    m_challenge = type == "raid:practice";

    m_map = Session::FindMap(text("map_name_key"));
}

Replay::Replay(std::shared_ptr<Army> p_userPassiveArmy, std::shared_ptr<Army> p_userActiveArmy) : Replay()
{
    m_userPassiveArmy = std::move(p_userPassiveArmy);
    m_userActiveArmy = std::move(p_userActiveArmy);
}

void Replay::Reset()
{
    for (const std::shared_ptr<CommandData>& command : m_commands)
        command->Reset();
}

void Replay::Record(const std::shared_ptr<CommandData>& p_command)
{
    p_command->SetFrame(CommandSystem::CurrentFrame());
    m_commands.push_back(p_command);
}

void Replay::RecordFrame()
{
    if (CommandSystem::CurrentFrame() % kRecordRate != 0)
        return;
    FrameRecord& record = _frames.emplace_back();
    for (const std::shared_ptr<Unit>& unit : Unit::m_allUnits)
        if (unit->m_transform)
            record.push_back({unit->m_id, unit->m_transform->Position()});
}

void Replay::ReplayFrame() const
{
    const int frame = CommandSystem::CurrentFrame();
    const std::size_t index = static_cast<std::size_t>(frame / kRecordRate);
    if (frame % kRecordRate != 0 || index >= _frames.size())
        return;
    const FrameRecord& next = _frames[std::min(index + 1, _frames.size() - 1)];
    for (const FrameUnit& now : _frames[index])
    {
        const auto unit = std::ranges::find(Unit::m_allUnits, now.m_id, &Unit::m_id);
        if (unit == Unit::m_allUnits.end() || !(*unit)->m_move || (*unit)->HasFlag(UnitFlag::OnTurtle | UnitFlag::Teleporting))
            continue;
        const auto destination = std::ranges::find(next, now.m_id, &FrameUnit::m_id);
        (*unit)->m_move->SetReplayDestination(now.m_pos, destination == next.end() ? now.m_pos : destination->m_pos);
    }
}
