#pragma once
// A recorded battle. In the defence log it is the server's summary of an attack on the player; the file with the battle is
// fetched when he watches it. While the player attacks, one records his battle: each command with its frame, and every
// tenth frame where the units are.
#include "army/TeamPlayer.h"
#include "economy/Price.h"
#include "plan/EventLog.h"
#include "world/IBattle.h"

#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

class Army;
class CommandData;
class Map;

/// The replays of an outpost have arrived.
struct ReportUpdatedEvent
{
};

class Replay : public EventLog
{
public:
    std::string m_id;              ///< on the server
    int m_index = 0;               ///< of the defender's plan that fought
    std::string m_fileUrl;         ///< where the file lies
    Price m_passiveUserLoot;       ///< what the attacker took
    std::shared_ptr<Map> m_map;    ///< null when the game has no such map
    std::string m_userActiveName;  ///< the attacker's nick
    std::string m_userPassiveName; ///< the defender's; only in replays that others share
    bool m_userPassiveWin = false; ///< the defender won
    BattleType m_battleType = BattleType::RaidPVP;
    bool m_challenge = false;                             ///< between members of a guild
    std::shared_ptr<Army> m_userActiveArmy;               ///< the attacker's
    std::shared_ptr<Army> m_userPassiveArmy;              ///< the defender's
    Price m_unharvestedMoney;                             ///< what the defender's mines held
    int m_leaguePoint = 0;                                ///< how the defender's league points changed
    bool m_shared = false;                                ///< it came through the chat
    bool m_isNewFormat = false;                           ///< the file knows the numbers of damage that no unit has dealt
    std::vector<std::shared_ptr<CommandData>> m_commands; ///< in the order of their execution

    Replay() : EventLog(EventType::Replay) {}
    /// Records an attack with these armies.
    Replay(std::shared_ptr<Army> p_userPassiveArmy, std::shared_ptr<Army> p_userActiveArmy);
    /// From the server's summary, which must be valid.
    explicit Replay(const Value& p_dictionary);
    /// Whether it has all that a summary must have.
    static bool DictionaryIsValid(const Value& p_dictionary);

    /// To be played from its beginning.
    void Reset();
    /// The number of a source of damage that is no unit, the same in the battle and when it is watched: -1 while replays hold no
    /// battle.
    int AddCustomUnit(TeamPlayer, const std::string& /*p_nameKey*/, const Value& /*p_data*/) { return -1; }
    /// Hands the recording to the upload, which there isn't yet: it stays here.
    void SendReplay() {}

    // --- Each step of the running battle ---
    /// Stamps the command with the current frame.
    void Record(const std::shared_ptr<CommandData>& p_command);
    void RecordFrame();
    /// Sends the units on to where they were next.
    void ReplayFrame() const;

private:
    struct FrameUnit
    {
        int m_id = -1;
        glm::vec3 m_pos{0};
    };
    using FrameRecord = std::vector<FrameUnit>;
    static constexpr int kRecordRate = 10; ///< frames between two records

    std::vector<FrameRecord> _frames;
};
