#pragma once
#include "engine/object/Component.h"

/// The button of the crystal store. Does nothing during the tutorial, while a lesson of the hero shop is due, or while the store is open.
class OpenInAppStore : public Component
{
public:
    void Open();

private:
    BOOST_DESCRIBE_CLASS(OpenInAppStore, (Component), (Open), (), ())
};
