#pragma once
// Makes the small widgets of this folder known by name.

void RegisterWidgetTypes();
