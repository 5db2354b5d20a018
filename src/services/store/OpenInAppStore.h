#pragma once
#include "engine/object/Component.h"

/// The button of the crystal store. Does nothing during the tutorial and the lessons of the hero shop, or while the store is open.
class OpenInAppStore : public Component
{
public:
    void Open();

private:
    BOOST_DESCRIBE_CLASS(OpenInAppStore, (Component), (Open), (), ())
};
