#pragma once
// Makes the army's classes known by name. Called once, before any content is loaded.

void RegisterArmyTypes();
