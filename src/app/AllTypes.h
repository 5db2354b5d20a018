#pragma once

/// Makes the game's classes known by name, before any content is loaded. Further calls do nothing.
void RegisterAllTypes();
