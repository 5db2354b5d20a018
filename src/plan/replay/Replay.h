#pragma once
// A recorded battle. In the defence log it is the server's summary of an attack on the player; the file with the battle is downloaded when
// the player watches it. A Replay can also record the player's own attack: each command with its frame, and the positions of the units in
// every tenth frame.
//
// Its file is one JSON object: "version", "userPassiveArmy", "userActiveArmy", "commands" (CommandData.h) and "frames". Each frame is a
// list like [{"id": 4, "pos": "(12.3, 0.0, -4.5)"}]. Other players make these files: nothing in them is trusted.
#include "army/TeamPlayer.h"
#include "economy/Price.h"
#include "engine/object/Value.h"
#include "plan/EventLog.h"
#include "world/IBattle.h"

#include <glm/vec3.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

class Army;
class CommandData;
class Map;
class PVEStageData;
enum class DefenseLogOrigin;
struct UnitCreatedEvent;

/// A part of the defence log has come from the server.
struct ReportUpdatedEvent
{
};

class Replay : public EventLog
{
public:
    std::string m_id;              ///< the replay's id on the server
    int m_index = 0;               ///< index of the defender's plan that fought
    std::string m_fileUrl;         ///< address of the file
    Price m_passiveUserLoot;       ///< what the attacker took
    std::shared_ptr<Map> m_map;    ///< null when unknown
    std::string m_userActiveName;  ///< the attacker's nick
    std::string m_userPassiveName; ///< the defender's nick; only in replays from the chat
    bool m_userPassiveWin = false; ///< the defender won
    BattleType m_battleType = BattleType::RaidPVP;
    bool m_challenge = false;                             ///< between members of a guild
    std::shared_ptr<Army> m_userActiveArmy;               ///< the attacker's
    std::shared_ptr<Army> m_userPassiveArmy;              ///< the defender's
    Price m_unharvestedMoney;                             ///< what the defender still got from the mine of a lost outpost
    int m_leaguePoint = 0;                                ///< how the defender's league points changed
    int m_trophies = 0;                                   ///< how the defender's trophies changed; not valid for conquests and challenges
    bool m_shared = false;                                ///< it came through the chat
    bool m_isNewFormat = false;                           ///< ids in the file also count sources of damage that are no units
    std::shared_ptr<PVEStageData> m_fakeReplay;           ///< the tutorial's entry plays this stage in place of a recording
    std::vector<std::shared_ptr<CommandData>> m_commands; ///< in the order of their frames

    Replay() : EventLog(EventType::Replay) {}
    /// Starts to record an attack, with the squads of both armies that stand on the map. p_fullTroops: the attacker's squads have as many
    /// troops as their heroes lead.
    Replay(const std::shared_ptr<Army>& p_userPassiveArmy, const std::shared_ptr<Army>& p_userActiveArmy, bool p_fullTroops);
    /// Reads the server's summary. An invalid one leaves the replay empty.
    explicit Replay(const Value& p_dictionary);
    /// The tutorial's entry in the log.
    Replay(const std::string& p_id, int p_date, const std::string& p_userActiveName, const std::string& p_mapId, bool p_userPassiveWin);
    /// Whether a summary has all mandatory keys.
    static bool DictionaryIsValid(const Value& p_dictionary);

    /// Opens the replay, and downloads its file first if necessary. The tutorial's entry starts its stage instead.
    void Watch(DefenseLogOrigin p_origin);
    /// The number of the defender's plan that fought, in a circle. Empty unless the player has several plans for the map.
    std::string Number() const;
    /// The summary as text for the chat, with the current player as the defender. Empty when there is no summary.
    std::string JSONShared();

    // --- The file ---
    /// Reads the battle. Throws a ReadError, and changes nothing, when an army is missing or there are too many commands or positions.
    void LoadData(const Value& p_file);
    bool DataLoaded() const { return _dataLoaded; }
    Value JSON() const;
    /// Uploads the file, if the server has sent an address for it.
    void SendReplay();

    // --- Recording and watching ---
    static constexpr int kRecordRate = 10; ///< frames between two records of the units' positions
    /// Prepares the replay to be played from its beginning.
    void Reset();
    /// Adds the command to the recording, with the current frame.
    void Record(const std::shared_ptr<CommandData>& p_command);
    void RecordFrame();
    /// Makes the units follow their recorded positions.
    void ReplayFrame() const;
    /// Records a unit that appears in the running battle.
    void AddUnitData(const UnitCreatedEvent& p_event);
    /// Registers a source of damage that is no unit, and returns its id: the same in the recorded battle and in its replay. -1 in other
    /// battles and in old recordings.
    int AddCustomUnit(TeamPlayer p_team, const std::string& p_nameKey, const Value& p_data);

private:
    struct FrameUnit
    {
        int m_id = -1;
        glm::vec3 m_pos{0};
    };
    using FrameRecord = std::vector<FrameUnit>;

    static std::vector<FrameRecord> ReadFrames(const Value& p_samples);
    /// A side's recorded units by id; none when nothing is recorded.
    Value UnitsOf(TeamPlayer p_team) const;

    Value _dictionary;         ///< the server's summary
    Value _userPassiveArmyDic; ///< the defender's army as the file stores it; none in downloaded replays
    Value _userActiveArmyDic;
    std::map<std::string, int> _customUnits; ///< ids by name
    std::vector<FrameRecord> _frames;
    bool _dataLoaded = false;
};
