#pragma once
// Components that only mark objects of the world map's layout.
#include "engine/object/Component.h"

#include <boost/describe/class.hpp>

/// Kept for content: no scene, template or code uses it yet.
class SlotsTools : public Component
{
    BOOST_DESCRIBE_CLASS(SlotsTools, (Component), (), (), ())
};

class SlotType : public Component
{
    BOOST_DESCRIBE_CLASS(SlotType, (Component), (), (), ())
};
