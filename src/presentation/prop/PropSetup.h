#pragma once

/// Registers props that follow a map's look, and what draws many of them together.
void RegisterPropTypes();
