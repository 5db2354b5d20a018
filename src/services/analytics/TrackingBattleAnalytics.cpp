/*
 * Measures both armies when a battle in which the player attacks begins, and turns those figures
 * and the outcome into analytics events. The start event fills _attack and _defense through
 * TakeStock and PickUnits; the end event compares them with the troops that are left, builds one
 * report per side and sends each to WebAnalytics and VaskoAnalytics. The start event has to come
 * first, since the reports read what it stored. A practice is sent at the start and gets no
 * result. A counter kept in a local file marks the first battles after the tutorial.
 */
#include "services/analytics/TrackingBattleAnalytics.h"

#include "army/UnitData.h"
#include "battle/flow/BattleEvents.h"
#include "battle/flow/BattleResult.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"
#include "core/util/FPSCounter.h"
#include "core/util/Reading.h"
#include "services/analytics/GAKey.h"
#include "services/analytics/TrackingAnalytics.h"
#include "services/analytics/VaskoAnalytics.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/PVEStageData.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <random>

namespace
{
constexpr int kFirstBattles = 100; ///< battles that are marked as first ones

bool IsAttack()
{
    return Session::State() == UserState::PlayingActive;
}

/// The strength of the troops that are left, without heroes.
int TroopsLeft(TeamPlayer p_team)
{
    int value = 0;
    for (const auto& group : SquadGroup::m_allGroups)
        for (const auto& unit : group->m_units)
            if (unit && unit->m_team == p_team && !unit->m_unitData->m_isHero)
                value += GAKey::GAUnitBattleValue(*unit, false);
    return value;
}

// Whole percent, rounded down: 50 left of 150 gives 33. The product is 64 bits wide because 100
// times a value above about 21 million overflows an int. Heroes are part of p_before but not of
// TroopsLeft, so an army without losses, with a hero worth 100 and troops worth 200, gives 66.
// With nothing to compare, -1 tells MakeReport to leave the metric out.
int PercentLeft(TeamPlayer p_team, int p_before)
{
    return p_before > 0 ? static_cast<int>(std::int64_t{100} * TroopsLeft(p_team) / p_before) : -1;
}

/// Picks a random hero or troop of this side, if there is one.
void PickUnit(TeamPlayer p_team, bool p_hero, std::shared_ptr<UnitData>& p_picked)
{
    // Holds one entry per unit, not per type: a troop type with five units is five times as likely
    // to be picked as one with a single unit.
    std::vector<std::shared_ptr<UnitData>> candidates;
    for (const auto& unit : Unit::m_allUnits)
        if (unit->m_team == p_team && unit->m_unitData->m_isHero == p_hero)
            candidates.push_back(unit->m_unitData);
    // Without a candidate, p_picked keeps what it held. The return also guards the bounds below:
    // for size 0, size() - 1 would wrap to the largest std::size_t.
    if (candidates.empty())
        return;
    static std::random_device random; // not the battle's generator: its numbers must stay the same for the replay
    p_picked = candidates[std::uniform_int_distribution<std::size_t>(0, candidates.size() - 1)(random)];
}
} // namespace

// --- Life cycle ---

/// Not in the header, where the messages are incomplete types.
TrackingBattleAnalytics::TrackingBattleAnalytics() = default;

void TrackingBattleAnalytics::Awake()
{
    _dataPath = PathManager::PersistentDataPath() + "gab.dat";
    LoadLocalData();
    NotificationSystem::Subscribe(this);
}

void TrackingBattleAnalytics::LoadLocalData()
{
    // A count that can't be read starts at 0, and one outside the range is pulled back: -5 becomes
    // 0, and 250 becomes 100, which ends the marking.
    _firstBattles = std::clamp(Reading::TryInteger(LocalFile::Read(_dataPath), "battle").value_or(0), 0, kFirstBattles);
}

void TrackingBattleAnalytics::SaveLocalData() const
{
    LocalFile::Write(_dataPath, Value::Of({{"battle", std::to_string(_firstBattles)}}));
}

std::optional<std::string> TrackingBattleAnalytics::FirstBattles()
{
    if (_firstBattles >= kFirstBattles)
        return std::nullopt;
    // Raised before it is formatted, so the marks run from 001 to 100. Saved at once, so that a
    // restart goes on with the next number instead of giving one twice.
    ++_firstBattles;
    SaveLocalData();
    return fmt::format("Battle {:03}", _firstBattles);
}

// Battles before the end of the tutorial return early and so don't use up a number. Each call that
// gets further counts one more battle, so call it once per battle.
void TrackingBattleAnalytics::CheckFirstBattle(WebAnalytics::Hit& p_hit, Parameters& p_data)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    if (const auto mark = FirstBattles())
        p_hit.m_dimensions[GAKey::DimFirstBattles] = p_data["first_battles"] = *mark;
}

TrackingBattleAnalytics::Side& TrackingBattleAnalytics::Of(TeamPlayer p_team)
{
    return p_team == TeamPlayer::Active ? _attack : _defense;
}

// --- Both armies at the start ---

void TrackingBattleAnalytics::HandleEvent(const BattleObservationPhaseEvent&)
{
    if (!IsAttack())
        return;
    // Needed by both branches: ReportPractice sends the defense's values, and BattleEnd later
    // sends those of both sides.
    TakeStock();
    if (Session::Practice())
        ReportPractice();
    else
        PickUnits();
}

// Each group counts as a squad, but only one with both a hero and a troop enters the roster.
void TrackingBattleAnalytics::TakeStock()
{
    // Starts the counts from zero, so that a repeated event doesn't add the armies twice. The
    // picked hero and troop are carried over; PickUnits replaces them if the side has candidates.
    for (Side* const side : {&_attack, &_defense})
        *side = Side{.m_hero = side->m_hero, .m_troop = side->m_troop};
    std::map<TeamPlayer, std::vector<std::string>> rosters;
    for (const auto& group : SquadGroup::m_allGroups)
    {
        ++Of(group->m_team).m_nbSquads;
        // One name of each kind per group, because a later unit overwrites an earlier one: a dwarf
        // with ten peasants gives "dwarf [peasant]".
        std::string hero, troop;
        for (const auto& unit : group->Units())
        {
            CountUnit(*unit);
            (unit->m_unitData->m_isHero ? hero : troop) = unit->m_unitData->ShortName();
        }
        if (!hero.empty() && !troop.empty())
            rosters[group->m_team].push_back(hero + " [" + troop + "]");
    }
    for (auto& [team, squads] : rosters)
    {
        // Sorted so that the same squads give the same text, in whatever order their groups were
        // listed.
        std::ranges::sort(squads);
        Of(team).m_roster = fmt::format("{}", fmt::join(squads, " + "));
    }
}

// Values are summed over all units of a side, while a level is taken once per troop type, from the
// first unit seen with that name key.
void TrackingBattleAnalytics::CountUnit(const Unit& p_unit)
{
    const bool isOpponent = p_unit.m_team == TeamPlayer::Passive;
    Side& side = Of(p_unit.m_team);
    side.m_battleValue += GAKey::GAUnitBattleValue(p_unit, false);
    if (!isOpponent || Session::BattleIsPVP())
        side.m_battleValueMax += GAKey::GAUnitBattleValue(p_unit, true);
    if (p_unit.m_unitData->m_isHero || side.m_troopLevel.contains(p_unit.m_unitData->m_nameKey))
        return;
    const int level = GAKey::GAUnitLevel(p_unit, isOpponent);
    side.m_troopLevel[p_unit.m_unitData->m_nameKey] = level;
    // Bound in the order second, best. Levels 5, 3 and 7 in turn give {-1, 5}, {3, 5} and {5, 7}:
    // std::exchange stores the new best and hands the old one down. Another type of level 7 then
    // gives {7, 7}, since a tie with the best still beats the second.
    auto& [second, best] = side.m_maxTroopLevel;
    if (level > best)
        second = std::exchange(best, level);
    else if (level > second)
        second = level;
}

void TrackingBattleAnalytics::PickUnits()
{
    for (const TeamPlayer team : {TeamPlayer::Active, TeamPlayer::Passive})
    {
        PickUnit(team, true, Of(team).m_hero);
        PickUnit(team, false, Of(team).m_troop);
    }
}

void TrackingBattleAnalytics::ReportPractice() const
{
    // Of the two armies, only the defense's power is sent. The hit's label and value stay unset,
    // and the two empty arguments below keep both out of the other event too.
    Report report{{GAKey::CatPlan, GAKey::ActPractice}, {}};
    report.Add(GAKey::DimMap, "map", GAKey::GAMap());
    report.Add(GAKey::DimArmyPower, "army_power", GAKey::GAArmyPower(_defense.m_battleValue, _defense.m_battleValueMax));
    WebAnalytics::LogEvent(report.m_hit);
    VaskoAnalytics::FireEvent("practice_plan", {}, {}, report.m_data);
}

// --- The result ---

void TrackingBattleAnalytics::HandleEvent(const BattleEndEvent& p_event)
{
    // The troops left are counted at this moment, from the units still in their groups; the values
    // to compare with come from TakeStock.
    if (IsAttack() && !Session::Practice())
        BattleEnd(*p_event.m_result, PercentLeft(TeamPlayer::Active, _attack.m_battleValue),
                  PercentLeft(TeamPlayer::Passive, _defense.m_battleValue));
}

void TrackingBattleAnalytics::BattleEnd(const BattleResult& p_result, int p_percentBattleValueAttack, int p_percentBattleValueDefense)
{
    // Raised first, because AddAttackersPart reads it: if it was 0, this battle is reported as
    // "01".
    ++TrackingAnalytics::NbBattle;
    Report attack = MakeReport(p_result, TeamPlayer::Active, p_percentBattleValueAttack);
    // Called for the attack's report alone, so the counter of first battles moves once per battle
    // and not twice.
    AddAttackersPart(attack, p_result);
    Report defense = MakeReport(p_result, TeamPlayer::Passive, p_percentBattleValueDefense);
    for (Report* const report : {&attack, &defense})
        WebAnalytics::LogEvent(report->m_hit);
    // Dereferencing m_value relies on MakeReport, which sets it to 1 or 0 in each report.
    for (Report* const report : {&attack, &defense})
        VaskoAnalytics::FireEvent("battle_end", std::to_string(*report->m_hit.m_value), report->m_hit.m_label, report->m_data);
}

TrackingBattleAnalytics::Report TrackingBattleAnalytics::MakeReport(const BattleResult& p_result, TeamPlayer p_team,
                                                                    int p_percentLeft) const
{
    const bool isAttack = p_team == TeamPlayer::Active;
    const Side& own = isAttack ? _attack : _defense;
    const Side& other = isAttack ? _defense : _attack;
    // The player is the attacker here, as HandleEvent lets nothing else through. After a lost
    // attack the defense compares false with false, and so has won.
    const bool won = p_result.PlayerWin() == isAttack;
    const bool isTutorial = !Session::UserCurrent()->IsTutorialDone();

    Report report{{isTutorial ? GAKey::CatTuto : GAKey::CatBattle, GAKey::ActResult}, {{"battle_id", Session::GameId()}}};
    report.m_hit.m_label = isAttack ? (p_result.m_flee ? GAKey::LabAttackQuit : GAKey::LabAttack)
                                    : (p_result.m_flee ? GAKey::LabDefenseQuit : GAKey::LabDefense);
    report.m_hit.m_value = won ? 1 : 0;
    report.Add(GAKey::DimBattleType, "battle_type", GAKey::GABattleType(p_result.m_battleType));
    report.Add(GAKey::DimMap, "map", GAKey::GAMap());
    report.Add(GAKey::DimWinLose, "win_lose", won ? GAKey::Win : GAKey::Lose);
    report.Add(GAKey::DimSquadsNb, "nb_squads", fmt::format("Squads {}", own.m_nbSquads));
    report.Add(GAKey::DimFairness, "fairness", GAKey::Fairness(own.m_battleValue, other.m_battleValue));
    report.Add(GAKey::DimArmyPower, "army_power", GAKey::GAArmyPower(own.m_battleValue, own.m_battleValueMax));
    report.Add(GAKey::DimLineUp, "lineup", own.m_roster);
    // Goes into the hit alone, without a named parameter. The second best comes first: levels 5
    // and 7 give "5 7", and a single troop type of level 7 gives "-1 7".
    report.m_hit.m_dimensions[GAKey::DimBestTroop] = fmt::format("{} {}", own.m_maxTroopLevel[0], own.m_maxTroopLevel[1]);
    // Outside PVP the defender's picks are left out, although PickUnits made them.
    if (isAttack || Session::BattleIsPVP())
    {
        if (own.m_hero)
            report.Add(GAKey::DimHero, "hero", own.m_hero->m_nameKey);
        if (own.m_troop)
            report.Add(GAKey::DimTroop, "troop", own.m_troop->m_nameKey);
    }
    report.AddMetric(GAKey::MetNbSquad, "nb_squads_metric", std::to_string(own.m_nbSquads));
    report.AddMetric(GAKey::MetDuration, "duration", std::to_string(static_cast<int>(TimerSystem::TimeCurrent())));
    report.AddMetric(GAKey::MetDurationPercent, "duration_pct", std::to_string(TimerSystem::TimeCurrentPercent()));
    report.AddMetric(GAKey::MetBattleValue, "lead_val", std::to_string(own.m_battleValue));
    // 0 is a real result, less than one percent left, and is sent.
    if (p_percentLeft >= 0)
        report.AddMetric(GAKey::MetBattleValuePercent, "rem_troop_pct", std::to_string(p_percentLeft));
    return report;
}

void TrackingBattleAnalytics::AddAttackersPart(Report& p_report, const BattleResult& p_result)
{
    constexpr int kManyBattles = 10;
    const int battles = TrackingAnalytics::NbBattle;
    p_report.Add(GAKey::DimBoss, "boss", GAKey::GABoss());
    // Two digits below ten, then one common text: 3 gives "03", while 10 and 57 both give "10+".
    p_report.Add(GAKey::DimSessionBattle, "sess_nb_battles", battles < kManyBattles ? fmt::format("{:02}", battles) : "10+");
    if (FPSCounter::IsFPSValid())
        p_report.AddMetric(GAKey::MetFPS, "fps", fmt::format("{:.2f}", FPSCounter::FPS()));
    TrackingAnalytics::AddPrice(p_report.m_hit, p_report.m_data, p_result.m_rewardPrice);
    if (p_result.m_rewardLeaguePoint > 0)
        p_report.AddMetric(GAKey::MetLeaguePoint, "war_points", std::to_string(p_result.m_rewardLeaguePoint));
    // The stage is sent for a won campaign battle; after a defeat the dimension is absent.
    const auto stage = Session::PVEStageDataCurrent();
    if (stage && stage->IsCampaign() && p_result.PlayerWin())
        p_report.Add(GAKey::DimCampaignStage, "cpgn_stage", GAKey::GACampaignStage());
    CheckFirstBattle(p_report.m_hit, p_report.m_data);
}

// Stores one text twice, by number for WebAnalytics and by name for VaskoAnalytics, so the two
// services can't differ.
void TrackingBattleAnalytics::Report::Add(int p_dimension, const char* p_parameter, const std::string& p_text)
{
    m_hit.m_dimensions[p_dimension] = m_data[p_parameter] = p_text;
}

void TrackingBattleAnalytics::Report::AddMetric(int p_metric, const char* p_parameter, const std::string& p_number)
{
    m_hit.m_metrics[p_metric] = m_data[p_parameter] = p_number;
}
