#pragma once
// Makes the army's classes known by name, before any content is loaded.

void RegisterArmyTypes();
