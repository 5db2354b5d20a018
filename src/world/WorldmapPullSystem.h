#pragma once
// Requests at intervals what can change while the player does nothing, such as the map's targets, the league, the guild and attacks on the
// player. Belongs to the object that lives for the whole run: a second one would send everything twice.
#include "engine/object/Component.h"

class WorldmapPullSystem : public Component
{
public:
    void Start() override;

    /// Sends the requests now. Returns false, without a request, before the sign-in and during the tutorial.
    static bool Ask();

private:
    Routine Poll();

    BOOST_DESCRIBE_CLASS(WorldmapPullSystem, (Component), (), (), ())
};
