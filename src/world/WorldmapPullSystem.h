#pragma once
// Requests at intervals what other players can change: the map's targets, the league, attacks on the player, the daily mission, the guild
// and the requests to join it. Belongs to the object that lives for the whole run: a second one would send everything twice.
#include "engine/object/Component.h"

class WorldmapPullSystem : public Component
{
public:
    void Start() override;

    /// Sends these requests now, for a window that shows what others have done. Returns false, without a request, before the sign-in and
    /// during the tutorial.
    static bool Ask();

private:
    Routine Poll();

    BOOST_DESCRIBE_CLASS(WorldmapPullSystem, (Component), (), (), ())
};
