#pragma once
// Makes the components of this folder known by name. Called once, before any content is loaded.

void RegisterOrderTypes();
