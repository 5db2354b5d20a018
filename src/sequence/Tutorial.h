#pragma once
// Leads a new player through the first steps.
#include "engine/object/Color.h"

#include <optional>
#include <string_view>

class Tutorial
{
public:
    /// Gives the player what the current step of the tutorial needs. The steps do not exist yet.
    static void UpdateTutorialData() {}
    /// The short message over any screen. Animated ones wait for each other, unless immediate. The message does not exist yet.
    static void DisplayInfo(std::string_view /*p_text*/, bool /*p_localize*/, std::optional<Color> /*p_color*/, bool /*p_animated*/,
                            bool /*p_immediate*/)
    {
    }
};
