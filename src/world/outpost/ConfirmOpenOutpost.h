#pragma once
// The popup beside an own outpost of the world map.
#include "engine/object/Component.h"

#include <memory>

class Outpost;

class ConfirmOpenOutpost : public Component
{
public:
    void SetOutpost(const std::shared_ptr<Outpost>& p_outpost) { _outpost = p_outpost; }

private:
    std::shared_ptr<Outpost> _outpost;

    BOOST_DESCRIBE_CLASS(ConfirmOpenOutpost, (Component), (), (), ())
};
