#pragma once
// Reports the player's attacks. It counts both armies when a battle scene starts, and reports the result of each side if the server accepts
// it before the scene ends. A practice is reported once, at its start.
//
// Belongs to the battle scene. The file "gab.dat" holds how many battles were marked as first ones.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "engine/platform/WebAnalytics.h"

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>

class BattleResult;
class SquadGroup;
class Unit;
class UnitData;
enum class TeamPlayer;
struct BattleEndEvent;
struct BattleObservationPhaseEvent;

class TrackingBattleAnalytics : public Component,
                                public Hears<TrackingBattleAnalytics, BattleObservationPhaseEvent, BattleEndEvent>
{
public:
    using Parameters = std::map<std::string, std::string>;

    TrackingBattleAnalytics();
    void Awake() override;
    void HandleEvent(const BattleObservationPhaseEvent& p_event);
    void HandleEvent(const BattleEndEvent& p_event);

    /// Counts the attack and reports both sides. The percentages compare the troops left with the whole army at the start; below 0, they
    /// aren't reported.
    void BattleEnd(const BattleResult& p_result, int p_percentBattleValueAttack, int p_percentBattleValueDefense);

    /// Counts a battle: "Battle 007". None after the first 100.
    std::optional<std::string> FirstBattles();
    void CheckFirstBattle(WebAnalytics::Hit& p_hit, Parameters& p_data);

private:
    /// One side when the battle scene started.
    struct Side
    {
        int m_nbSquads = 0;
        int m_battleValue = 0;
        int m_battleValueMax = 0;                   ///< at the highest levels; the defender's is 0 unless Session::BattleIsPVP()
        std::array<int, 2> m_maxTroopLevel{-1, -1}; ///< the two highest, the highest one last; -1 for none
        std::map<std::string, int> m_troopLevel;    ///< by name key
        std::string m_roster;                       ///< "dwarf [peasant] + priestess [archer]"
        std::shared_ptr<UnitData> m_hero;           ///< a random hero, if there is one
        std::shared_ptr<UnitData> m_troop;          ///< a random troop, if there is one
    };
    struct Report
    {
        WebAnalytics::EventHit m_hit;
        Parameters m_data;
        void Add(int p_dimension, const char* p_parameter, const std::string& p_text);
        void AddMetric(int p_metric, const char* p_parameter, const std::string& p_number);
    };

    void TakeStock();
    void CountUnit(const Unit& p_unit);
    void PickUnits();
    void ReportPractice() const;
    /// The part that both reports have. p_percentLeft: not reported when below 0.
    Report MakeReport(const BattleResult& p_result, TeamPlayer p_team, int p_percentLeft) const;
    void AddAttackersPart(Report& p_report, const BattleResult& p_result);
    Side& Of(TeamPlayer p_team);

    void LoadLocalData();
    void SaveLocalData() const;

    static inline std::string _dataPath;

    Side _attack;
    Side _defense;
    int _firstBattles = 0;

    BOOST_DESCRIBE_CLASS(TrackingBattleAnalytics, (Component), (), (), ())
};
