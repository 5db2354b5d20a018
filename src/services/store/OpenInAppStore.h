#pragma once
#include "engine/object/Component.h"

/// Opens the store of crystals from a button, once the player has finished his lessons.
class OpenInAppStore : public Component
{
public:
    void Open();

private:
    BOOST_DESCRIBE_CLASS(OpenInAppStore, (Component), (Open), (), ())
};
