#pragma once
// Registers the components of this folder by name, and the tokens by BonusType. Called once, before any content is loaded.

void RegisterSkillTypes();
