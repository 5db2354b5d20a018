#pragma once

/// The targets of the world map were filled anew.
struct WorldmapUpdateEvent
{
};
