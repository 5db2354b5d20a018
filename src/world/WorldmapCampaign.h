#pragma once
// What the world map's campaign has to show when it opens next.

class WorldmapCampaign
{
public:
    static inline bool CloudAnimation = false;  ///< the clouds over the new stage clear
    static inline bool CampaignUpdated = false; ///< a stage was won
};
