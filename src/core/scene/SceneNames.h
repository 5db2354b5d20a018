#pragma once

/// Holds the persistent objects, once and for all; the game always enters through it.
inline constexpr const char* kFirstScene = "First";
