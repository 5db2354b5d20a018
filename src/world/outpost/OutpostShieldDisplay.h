#pragma once
// The popup that tells how long an outpost is protected.
#include "engine/object/Component.h"

#include <memory>

class Outpost;

class OutpostShieldDisplay : public Component
{
public:
    void SetOutpost(const std::shared_ptr<Outpost>& p_outpost) { _outpost = p_outpost; }

private:
    std::shared_ptr<Outpost> _outpost;

    BOOST_DESCRIBE_CLASS(OutpostShieldDisplay, (Component), (), (), ())
};
