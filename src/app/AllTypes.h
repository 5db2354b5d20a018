#pragma once

/// Makes the game's classes known by name. Call it before content is loaded. Further calls do nothing.
void RegisterAllTypes();
