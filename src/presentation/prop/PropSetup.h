#pragma once

/// Registers what creates, shapes and draws the props of a map.
void RegisterPropTypes();
