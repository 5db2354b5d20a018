#pragma once
// What a battle tells everybody, from its first look at the map to the way home.
#include "events/BattleCourseEvents.h"

#include <memory>

class AreaDetection;
class BattleResult;
class Unit;
enum class ObjectiveOwner;

// --- The course of the battle ---

/// The server has accepted the result. Battles that send none (replays, practices, defences) never tell this.
struct BattleEndEvent
{
    std::shared_ptr<BattleResult> m_result;
};

/// A watched replay shows its result.
struct ReplayBattleEndEvent
{
};

/// The battle has moved the player in the ranking of his league.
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

/// On the result screen the icon of a secured capture point has turned,
struct BattleResultObjectiveEvent
{
    int m_index = 0;
};

/// and all of them have been shown.
struct BattleResultObjectiveEndEvent
{
};

/// A unit has come near.
struct AreaDetectionEvent
{
    std::shared_ptr<AreaDetection> m_areaDetection;
    std::shared_ptr<Unit> m_unit;
};
