#pragma once
// Makes the components of this folder known by name, and the kinds of tokens by their types. Called once, before any content is loaded.

void RegisterSkillTypes();
