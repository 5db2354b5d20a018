#pragma once
// Makes the classes of this folder known by name, and the kinds of tokens by their types. Called once, before any content is
// loaded.

void RegisterSkillTypes();
