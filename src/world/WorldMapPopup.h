#pragma once
// The popups that the world map opens over itself. There are none yet.
#include <memory>

class IBattle;
class LeagueEntry;
class SceneObject;

class WorldMapPopup
{
public:
    /// The target that the player is asked to confirm; null when he isn't asked.
    static std::shared_ptr<IBattle> BattleToConfirm() { return nullptr; }
    /// The card of a player of the league, beside the row or button that was tapped.
    static void OpenPlayerInfo(SceneObject& /*p_beside*/, int /*p_offset*/, const std::shared_ptr<LeagueEntry>& /*p_entry*/) {}
};
