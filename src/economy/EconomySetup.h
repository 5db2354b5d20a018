#pragma once
// Makes the widgets that show prices known by name.

void RegisterEconomyTypes();
