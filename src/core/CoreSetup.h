#pragma once
// Makes components and data classes of this folder known by name. Called once, before any content is loaded.

void RegisterCoreTypes();
