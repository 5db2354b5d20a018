#pragma once
// The world map's clouds, which part as the campaign goes on, and its place and zoom from one opening to the next.
#include "engine/object/Component.h"

class WorldmapCampaign : public Component
{
public:
    // What the map has to show when it opens next.
    static inline bool CloudAnimation = false;  ///< the clouds over the new stage clear
    static inline bool CampaignUpdated = false; ///< a stage was won
    static inline bool ForceZoom = false;       ///< the current stage comes into view

private:
    BOOST_DESCRIBE_CLASS(WorldmapCampaign, (Component), (), (), ())
};
