#pragma once
// Marks on objects of the world map's layout. They do nothing themselves.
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
