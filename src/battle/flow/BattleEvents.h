#pragma once
// Events of a battle: its result, its capture points and, in the included file, its stages.
#include "events/BattleCourseEvents.h"

#include <memory>

class AreaDetection;
class BattleResult;
class Unit;
enum class ObjectiveOwner;

// --- The course of the battle ---

/// The server has accepted the result. Battles whose result isn't sent, such as replays and lessons, never publish this.
struct BattleEndEvent
{
    std::shared_ptr<BattleResult> m_result;
};

/// A watched replay shows its result.
struct ReplayBattleEndEvent
{
};

/// The battle has changed the player's rank in the league.
struct UserRankingUpdateEvent
{
    int m_previousRanking = 0;
    int m_newRanking = 0;
};

// --- The capture points ---

struct ObjectiveUpdateEvent
{
    ObjectiveOwner m_owner;
    int m_id = -1;
};

/// On the result screen the next icon has turned: one for each capture point that the attacker holds.
struct BattleResultObjectiveEvent
{
    int m_index = 0;
};

/// The result screen has counted all capture points. Not published when the player skips the count.
struct BattleResultObjectiveEndEvent
{
};

/// An AreaDetection has detected its first unit. Later ones are ignored.
struct AreaDetectionEvent
{
    std::shared_ptr<AreaDetection> m_areaDetection;
    std::shared_ptr<Unit> m_unit;
};
