#pragma once
// The marker of an outpost on the world map.
#include "engine/object/Component.h"

#include <memory>

class Map;

class OpenOutpost : public Component
{
public:
    void SetMap(const std::shared_ptr<Map>& p_map) { _map = p_map; }
    /// The campaign has not come this far.
    void SetLockedByCampaign() { _lockedByCampaign = true; }

private:
    std::shared_ptr<Map> _map;
    bool _lockedByCampaign = false;

    BOOST_DESCRIBE_CLASS(OpenOutpost, (Component), (), (), ())
};
