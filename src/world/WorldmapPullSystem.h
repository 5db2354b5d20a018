#pragma once
// Keeps the world fresh while the game runs: the map's targets, the league, attacks on the player, the daily mission, his
// guild and who asks to join it. It stands on the object that lives for the whole run: a second one would ask everything twice.
#include "engine/object/Component.h"

class WorldmapPullSystem : public Component
{
public:
    void Start() override;

    /// For all of it. The windows that show what others have done ask when they open, too. False, without a request, for whoever is
    /// not signed in or still learns the game.
    static bool Ask();

private:
    Routine Poll();

    BOOST_DESCRIBE_CLASS(WorldmapPullSystem, (Component), (), (), ())
};
