#pragma once
// Makes the small widgets that every screen uses known by name: animated numbers, helpers of buttons, one-purpose parts.

void RegisterWidgetTypes();
