#pragma once

/// Small scripts of scenes and templates.
void RegisterSceneryTypes();
