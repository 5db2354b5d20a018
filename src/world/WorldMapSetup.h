#pragma once
// Makes the classes of this folder that content uses known by name. Called once, before any content is loaded.

void RegisterWorldMapTypes();
