#pragma once
// Makes the components of the folder popup known by name.

void RegisterPresentationTypes();
