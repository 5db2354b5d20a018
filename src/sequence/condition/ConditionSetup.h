#pragma once
// Makes the classes of this folder known by name. Called once, before any content is loaded.

void RegisterConditionTypes();
