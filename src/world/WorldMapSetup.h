#pragma once
// Makes the components and assets of this folder known by name. Called once, before any content is loaded.

void RegisterWorldMapTypes();
