#pragma once
// The popups that the world map opens over itself. There are none yet.
#include <memory>

class IBattle;

class WorldMapPopup
{
public:
    /// The target that the player is asked to confirm; null when he isn't asked.
    static std::shared_ptr<IBattle> BattleToConfirm() { return nullptr; }
};
