#pragma once

/// Props that follow a map's ambience, and what draws many of them together.
void RegisterPropTypes();
