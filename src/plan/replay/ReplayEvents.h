#pragma once
// Events about replays that players watch.
#include "engine/object/Component.h"

#include <memory>

class Replay;

/// Where the player has opened a replay.
enum class DefenseLogOrigin
{
    List = 0,
    Map = 1,
    Popup = 2,
    Again = 3 ///< from the result screen of the same replay
};

struct WatchReplayEvent
{
    std::shared_ptr<Replay> m_replay;
    DefenseLogOrigin m_origin = DefenseLogOrigin::List;
};

/// A row of the defence log opens the menu of its replay.
struct MenuReplayDisplayEvent
{
    Ref<Component> m_defenseLogCell; ///< the row
    std::shared_ptr<Replay> m_replay;
    Ref<SceneObject> m_rootMenu; ///< child of the row, at whose place the menu appears
};
