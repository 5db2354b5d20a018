#pragma once
// Makes the classes of the folder popup known by name.

void RegisterPresentationTypes();
