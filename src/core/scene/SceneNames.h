#pragma once

/// The scene that the game always starts with. It holds objects that are kept across scenes.
inline constexpr const char* kFirstScene = "First";
