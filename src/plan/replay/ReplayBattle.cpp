// The battle in a replay: how it is recorded, written, read and watched.
#include "army/Army.h"
#include "army/UnitData.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandData.h"
#include "battle/flow/CommandSystem.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitEvents.h"
#include "battle/unit/UnitMove.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "core/util/VectorText.h"
#include "engine/object/Json.h"
#include "engine/object/SceneObject.h"
#include "net/parser/ParserArmy.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayUploadInfo.h"
#include "plan/replay/ReplayUploader.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"

#include <algorithm>
#include <unordered_map>

namespace
{
/// The army for the file, with exactly the squads that stand on the map, because the ids of the units depend on them. Army::JSON may leave
/// some out. A scripted army keeps the modifiers that it fights with, whatever the level of its stage.
Value Recorded(const std::shared_ptr<Army>& p_army, bool p_passive, bool p_fullTroops)
{
    // Even without an army the file gets both keys, and "units" is a dictionary to which units can
    // be added later.
    if (!p_army)
        return Value::Of({{"squads", Value::NewList()}, {"units", Value::NewDictionary()}});
    Value squads = Value::NewList();
    for (const std::shared_ptr<Squad>& squad : p_army->m_squads)
        if (squad->m_group)
            squads.Add(squad->JSON(p_passive, true, p_fullTroops));
    Value army = p_army->JSON(p_passive, 0, p_fullTroops);
    // Replaces the squads that Army::JSON chose with the list built above. The units start empty;
    // the constructor and AddUnitData fill them.
    army.Set("squads", squads);
    army.Set("units", Value::NewDictionary());
    return army;
}

// What the file keeps of one unit: its name key and its variables, or an empty dictionary if it
// has no bundle.
Value UnitEntry(const Unit& p_unit)
{
    const Value stats = p_unit.m_variableBundle ? p_unit.m_variableBundle->SerializeToDictionnary(false) : Value::NewDictionary();
    return Value::Of({{"name_key", p_unit.m_unitData->m_nameKey}, {"data", stats}});
}

// Reads one side's army and fails if the parser returns none, so callers never get null.
std::shared_ptr<Army> ReadArmy(const Value& p_file, std::string_view p_key, TeamPlayer p_team)
{
    const std::shared_ptr<Army> army = ParserArmy::ParseArmy(p_file[p_key], p_team);
    if (!army)
        Reading::Fail("an army", p_key);
    return army;
}

/// The commands in the order of their frames. Throws when there are more than a battle has.
std::vector<std::shared_ptr<CommandData>> ReadCommands(const Value& p_entries)
{
    constexpr int kMostSequences = 1000; // powers of heroes and tokens: a battle has some 20
    constexpr int kMostAtOnce = 2000;    // commands in one frame: about one for each unit
    std::vector<std::shared_ptr<CommandData>> commands;
    std::unordered_map<int, int> due; // number of commands by frame
    int sequences = 0;
    for (const Value& entry : p_entries.Items())
    {
        const auto command = std::make_shared<CommandData>(entry);
        // Unknown commands are dropped before the counting, so they use up neither limit.
        if (!command->IsKnown())
            continue;
        sequences += entry["c"].AsText() == "CommandPlaySequence" ? 1 : 0;
        // Negative frames are counted together with frame 0. The count is raised before it is
        // compared: 2000 commands in one frame pass, the next one fails.
        if (sequences > kMostSequences || ++due[std::max(command->Frame(), 0)] > kMostAtOnce)
            Reading::Fail("as many commands as a battle has", "commands");
        commands.push_back(command);
    }
    // The sort is stable, so commands of the same frame keep their order from the file.
    std::ranges::stable_sort(commands, {}, [](const auto& p_command) { return p_command->Frame(); });
    return commands;
}

/// Reads a position; the origin when the text holds none, or one that is too far away.
glm::vec3 ReadPosition(const Value& p_text)
{
    constexpr float kFarthest = 10000; // navigation can't handle larger numbers
    glm::vec3 position;
    Quorvel::Utils::TryParseVector3(p_text.AsText(), position);
    const auto isNear = [](float p_part) { return p_part > -kFarthest && p_part < kFarthest; };
    // One bad part discards the whole position: (12000, 0, 3) becomes (0, 0, 0). NaN fails both
    // comparisons and so ends at the origin too.
    return isNear(position.x) && isNear(position.y) && isNear(position.z) ? position : glm::vec3(0);
}

// True only while the player's own attack is running, not while a replay is being watched.
bool IsRecording()
{
    return BattleSystem::Status() == BattleStatus::InBattle && Session::State() == UserState::PlayingActive;
}
} // namespace

// --- The file ---

Replay::Replay(const std::shared_ptr<Army>& p_userPassiveArmy, const std::shared_ptr<Army>& p_userActiveArmy, bool p_fullTroops) : Replay()
{
    m_userPassiveArmy = p_userPassiveArmy;
    m_userActiveArmy = p_userActiveArmy;
    _userPassiveArmyDic = Recorded(p_userPassiveArmy, true, false);
    _userActiveArmyDic = Recorded(p_userActiveArmy, false, p_fullTroops);
    // Units that exist already are entered here, and later ones through AddUnitData. Both
    // dictionaries must have been made by now, because UnitsOf looks into them.
    for (const std::shared_ptr<Unit>& unit : Unit::m_allUnits)
        UnitsOf(unit->m_team).Set(std::to_string(unit->m_id), UnitEntry(*unit));
}

void Replay::LoadData(const Value& p_file)
{
    // Everything that can be refused is read before the replay changes. The armies and commands
    // wait in local variables; the frames can be assigned at once because theirs is the last
    // reader that may throw.
    auto passive = ReadArmy(p_file, "userPassiveArmy", TeamPlayer::Passive);
    auto active = ReadArmy(p_file, "userActiveArmy", TeamPlayer::Active);
    auto commands = ReadCommands(p_file["commands"]);
    _frames = ReadFrames(p_file["frames"]);
    m_commands = std::move(commands);
    m_userPassiveArmy = std::move(passive);
    m_userActiveArmy = std::move(active);
    // Files written by JSON have "version". The flag is never cleared here, so a replay that was
    // marked before stays marked.
    m_isNewFormat = m_isNewFormat || p_file.Has("version");
    _dataLoaded = true;
}

std::vector<Replay::FrameRecord> Replay::ReadFrames(const Value& p_samples)
{
    constexpr std::size_t kMostSampled = 2000; // units of both sides, with all that they have summoned
    std::vector<FrameRecord> frames;
    for (const Value& sample : p_samples.Items())
    {
        if (sample.Size() > kMostSampled)
            Reading::Fail("as many units as a battle has", "frames");
        // An empty sample still gets its record, because the place in the list stands for the
        // time: record 3 belongs to frame 30.
        FrameRecord& frame = frames.emplace_back();
        // An entry without a readable id gets -1 and stays in the record.
        for (const Value& unit : sample.Items())
            frame.push_back({Reading::TryInteger(unit, "id").value_or(-1), ReadPosition(unit["pos"])});
    }
    return frames;
}

Value Replay::JSON() const
{
    Value commands = Value::NewList(), frames = Value::NewList();
    // Commands that give no dictionary are left out of the file.
    for (const std::shared_ptr<CommandData>& command : m_commands)
        if (const Value entry = command->Dictionary(); !entry.IsNone())
            commands.Add(entry);
    for (const FrameRecord& frame : _frames)
    {
        Value record = Value::NewList();
        for (const FrameUnit& unit : frame)
            record.Add(Value::Of({{"id", unit.m_id}, {"pos", VectorText(unit.m_pos)}}));
        frames.Add(record);
    }
    return Value::Of({{"version", GlobalDataManager::Data().m_buildVersion},
                      {"userPassiveArmy", _userPassiveArmyDic},
                      {"userActiveArmy", _userActiveArmyDic},
                      {"commands", commands},
                      {"frames", frames}});
}

void Replay::SendReplay()
{
    const std::shared_ptr<ReplayUploadInfo> upload = Session::ReplayUploadInfo();
    if (!upload)
        return;
    upload->m_replayJSON = WriteJson(JSON());
    ReplayUploader::UploadReplay(upload);
    // The address is used once: after this, another call returns early.
    Session::SetReplayUploadInfo(nullptr);
}

// --- Recording and watching ---

void Replay::Reset()
{
    for (const std::shared_ptr<CommandData>& command : m_commands)
        command->Reset();
    // Forgets the ids of the last run, so that AddCustomUnit hands out new ones from the unit
    // counter when the battle is played again.
    _customUnits.clear();
}

void Replay::Record(const std::shared_ptr<CommandData>& p_command)
{
    // The frame is stamped at the moment of recording, and appending keeps the list in the order
    // of the frames.
    p_command->SetFrame(CommandSystem::CurrentFrame());
    m_commands.push_back(p_command);
}

void Replay::RecordFrame()
{
    // Frames 0, 10, 20 and so on are recorded. This must be called in each of them, since
    // ReplayFrame finds a record by its index alone.
    if (CommandSystem::CurrentFrame() % kRecordRate != 0)
        return;
    FrameRecord& record = _frames.emplace_back();
    for (const std::shared_ptr<Unit>& unit : Unit::m_allUnits)
        if (unit->m_transform)
            record.push_back({unit->m_id, unit->m_transform->Position()});
}

// Works in the same frames as RecordFrame. In frame 30 it takes record 3 as the present position
// of each unit and record 4 as its destination. After the last record it does nothing.
void Replay::ReplayFrame() const
{
    const int frame = CommandSystem::CurrentFrame();
    const std::size_t index = static_cast<std::size_t>(frame / kRecordRate);
    if (frame % kRecordRate != 0 || index >= _frames.size())
        return;
    // The last record is its own successor, so the units then stay where it has them.
    const FrameRecord& next = _frames[std::min(index + 1, _frames.size() - 1)];
    for (const FrameUnit& now : _frames[index])
    {
        const auto unit = std::ranges::find(Unit::m_allUnits, now.m_id, &Unit::m_id);
        // A recorded unit may have no living counterpart in this run, or one that can't be steered
        // now; the others still move.
        if (unit == Unit::m_allUnits.end() || !(*unit)->m_move || (*unit)->HasFlag(UnitFlag::OnTurtle | UnitFlag::Teleporting))
            continue;
        // A unit that is absent from the next record, for example because it has died, gets its
        // present position as destination.
        const auto destination = std::ranges::find(next, now.m_id, &FrameUnit::m_id);
        (*unit)->m_move->SetReplayDestination(now.m_pos, destination == next.end() ? now.m_pos : destination->m_pos);
    }
}

Value Replay::UnitsOf(TeamPlayer p_team) const
{
    // The returned Value shares its content with the army's dictionary, so a Set on it changes
    // what JSON will write, though this method is const.
    return (p_team == TeamPlayer::Active ? _userActiveArmyDic : _userPassiveArmyDic)["units"];
}

void Replay::AddUnitData(const UnitCreatedEvent& p_event)
{
    Value units = UnitsOf(p_event.m_unit->m_team);
    // Without a dictionary for the side, as in a downloaded replay, there is nothing to add to.
    if (IsRecording() && units.IsDictionary())
        units.Set(std::to_string(p_event.m_unit->m_id), UnitEntry(*p_event.m_unit));
}

// Ids come from the same counter as those of the units, so the recording and its replay must
// register the same names in the same order. If the counter stands at 42, a new name gets 42 and
// the counter goes to 43; asking for that name again returns 42 and leaves the counter alone.
int Replay::AddCustomUnit(TeamPlayer p_team, const std::string& p_nameKey, const Value& p_data)
{
    Value units = UnitsOf(p_team);
    const bool isRecorded = IsRecording() && units.IsDictionary();
    // Leaves before the counter is touched: old recordings didn't count these sources, and raising
    // it would shift the ids of all later units away from the recorded ones.
    if (!isRecorded && !(Session::State() == UserState::WatchingReplay && m_isNewFormat))
        return -1;
    const auto [known, isNew] = _customUnits.try_emplace(p_nameKey, Unit::m_unitCounter);
    if (!isNew)
        return known->second;
    // Only the recording writes the entry. A replay being watched just uses up the id, so that
    // later units get the same ids as in the battle.
    if (isRecorded)
        units.Set(std::to_string(known->second),
                  Value::Of({{"name_key", p_nameKey}, {"data", p_data.IsDictionary() ? p_data : Value::NewDictionary()}}));
    return Unit::m_unitCounter++;
}
