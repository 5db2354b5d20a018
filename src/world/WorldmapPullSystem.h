#pragma once
// Keeps the world fresh while the game runs: the map's targets, the league, attacks on the player, the daily mission, requests to
// join his guild. It stands on the object that lives for the whole run: a second one would ask everything twice.
#include "engine/object/Component.h"

class WorldmapPullSystem : public Component
{
public:
    void Start() override;

private:
    Routine Poll();
    static void Ask();

    BOOST_DESCRIBE_CLASS(WorldmapPullSystem, (Component), (), (), ())
};
